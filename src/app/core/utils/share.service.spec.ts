/*
 * Checks what `ShareService` counts and returns when sharing succeeds, is cancelled or fails, and
 * when a link can't be created. Stubs replace the services around it, so the results of `accept`
 * and `create` steer each test and `addCount` records what was counted. The tests of `share` rely
 * on `hasShareSheet` being false, because only then does it call `offerCopy`.
 */
import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from '../analytics/analytics.service';
import { DynamicLinks } from '../dynamic-links/dynamic-links';
import { rollbar } from '../logging/rollbar';
import { FeedbackService } from './feedback.service';
import { LinksService } from './links.service';
import { ShareService } from './share.service';
import { UsageService } from './usage.service';

describe('ShareService', () => {
  const addCount = vi.fn();
  const create = vi.fn();
  const accept = vi.fn();
  // Runs the work at once and passes on its promise, so an error inside it still reaches the
  // `catch` in `generateShortLink`.
  const whileLoading = (_: string, work: () => unknown) => work();
  let sharing: ShareService;

  beforeEach(() => {
    // Clears recorded calls and prepared results, since the mocks are shared by all tests here.
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(console, 'log').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
        { provide: UsageService, useValue: { addCount } },
        { provide: DynamicLinks, useValue: { create } },
        { provide: FeedbackService, useValue: { whileLoading } },
        { provide: LinksService, useValue: { offerCopy: accept } },
        { provide: rollbar, useValue: { error: () => undefined } },
      ],
    });
    sharing = TestBed.inject(ShareService);
  });

  it.each([
    {
      name: 'an event',
      item: { id: '7', publisherId: 'p', city: 'Cape Town' },
      type: 'EVENT',
      count: ['7', 'p', 'event', 'Cape Town'],
    },
    { name: 'an invitation', item: { id: '7' }, type: 'INVITE', count: ['invite', 'invite', 'invite', 'na'] },
    { name: 'a link without an item', item: undefined, type: undefined, count: ['na', 'na', 'entity', 'na'] },
  ])('counts a share of $name', async ({ item, type, count: [id, parent, kind, city] }) => {
    accept.mockResolvedValue(true);
    expect(await sharing.share('Title', 'Text', 'https://zelk.example/7', item, type)).toBe(true);
    // Comparing the whole list of calls also proves that the share was counted exactly once. For
    // "INVITE", the word "invite" replaces the id "7".
    expect(addCount.mock.calls).toEqual([[id, parent, 'PUBLISHER', 'shared', kind, 1, city]]);
  });

  it('counts nothing if the user cancels, or if sharing fails', async () => {
    // The first call of `share` gets the refusal, the second the rejection.
    accept.mockResolvedValueOnce(false).mockRejectedValueOnce(new Error('no sheet'));
    expect(await sharing.share('Title', 'Text', 'https://zelk.example/7')).toBe(false);
    expect(await sharing.share('Title', 'Text', 'https://zelk.example/7')).toBe(false);
    expect(addCount).not.toHaveBeenCalled();
  });

  it('returns undefined if the link can not be created', async () => {
    create.mockResolvedValue('https://short.example/1');
    expect(await sharing.generateShortLink('place', { id: '7' })).toBe('https://short.example/1');
    // Without an id, `shareLink` throws before `create` is called, although `create` would still
    // return the short link.
    expect(await sharing.generateShortLink('place', { title: 'No id' })).toBeUndefined();
  });
});
