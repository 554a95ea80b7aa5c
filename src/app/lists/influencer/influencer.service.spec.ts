import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { StoreService } from 'app/core/store/store.service';
import { UsageService } from 'app/core/utils/usage.service';
import { InfluencerService } from './influencer.service';

const send = vi.fn<(document: string, variables: { nextToken?: string }) => Promise<object>>();
const addVenueCount = vi.fn();
let influencers: InfluencerService;

const place = (id: string) => ({ id, entity: { id, title: id } });
const list = (id: string, ...places: object[]) => ({ id, collectionLink: { items: places, nextToken: null } });
const answer = (searchPlaceCollections: object) => send.mockResolvedValueOnce({ data: { searchPlaceCollections } });
const shown = () => influencers.lists()?.map(({ id }) => id);

beforeEach(() => {
  vi.resetAllMocks();
  vi.spyOn(console, 'error').mockReturnValue();
  TestBed.configureTestingModule({
    providers: [
      InfluencerService,
      { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
      { provide: UsageService, useValue: { addVenueCount } },
      { provide: GraphqlClient, useValue: { send } },
    ],
  });
  influencers = TestBed.inject(InfluencerService);
  TestBed.inject(StoreService).setKey('authenticated', false);
});

it('reads an influencer’s lists to their end, each page once, and leaves out those without places', async () => {
  send.mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
  await influencers.getUserLists('mila');
  expect([shown(), influencers.failure()]).toEqual([undefined, 'NETWORK']);

  answer({ items: [list('bars', place('1')), list('empty')], nextToken: '2' });
  await Promise.all([influencers.getUserLists('mila'), influencers.getUserLists('mila')]);
  expect([shown(), influencers.failure()]).toEqual([['bars'], null]);

  send.mockRejectedValueOnce({ errors: [{ message: 'Broken' }] });
  await influencers.getUserLists('mila');
  expect([shown(), influencers.failure()]).toEqual([['bars'], 'ERROR']);

  answer({ items: [list('cafés', place('2'))], nextToken: null });
  await influencers.getUserLists('mila');
  await influencers.getUserLists('mila');
  expect(shown()).toEqual(['bars', 'cafés']);
  expect(send.mock.calls.map(([, { nextToken }]) => nextToken)).toEqual([null, null, '2', '2']);
});

it.each([
  { found: list('bars', place('1'), { id: 'gone', entity: null }, place('2')), title: 'bars', counted: 4 },
  { found: { ...list('bars', place('1')), status: 'DELETED' }, title: null, counted: 0 },
  { found: null, title: null, counted: 0 },
])('of a list that is $found, $counted views of places count', async ({ found, title, counted }) => {
  send.mockResolvedValueOnce({ data: { getPlaceCollection: found } });
  expect(await influencers.getListById('bars')).toEqual(title && expect.objectContaining({ id: title }));
  expect(addVenueCount).toHaveBeenCalledTimes(counted);
});
