/*
 * Tests how the service merges its searches into the store list `events`: events with a date,
 * repeating ones, and those that have already begun. `send` stands in for the backend; it records
 * each request in `asked` and answers it from a queue. A filter without `start` skips the search
 * for begun events, so tests with such a filter deal with the other two searches alone. Tests that
 * use `dateWindow` have a `start`, and their begun events come from the `dated` queue as well.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { AnyEvent } from 'app/api/models/any-event';
import type { SearchEventsInput, SearchRepeatEventsInput } from 'app/api/models/search-inputs';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { UsageService } from 'app/core/utils/usage.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import { dateWindow } from './date-window';
import { EventMainService } from './event-main.service';

const dated = 'searchElasticEvents';
const repeating = 'searchElasticRepeatedEvents';

type Input = SearchEventsInput & SearchRepeatEventsInput;
type Reply = { items: AnyEvent[]; nextToken?: string } | 'ERROR';

const events = (prefix: string, count: number) => Array.from({ length: count }, (_, i) => ({ id: `${prefix}${i}` }));

describe('EventMainService', () => {
  const addEventCount = vi.fn();
  // Answers in the order of the requests; an empty queue gives a page without events. The `dated`
  // queue serves the first page and then the two searches for begun events, since these use the
  // same query.
  let replies: Record<string, (Reply | Promise<Reply>)[]>;
  let asked: [search: string, input: Input][];
  let service: EventMainService;
  let store: StoreService;

  const shown = () => store.getList('events')?.items.map(({ id }) => id);
  const more = () => service.searchEvents({}, store.getList('events')?.nextToken);

  async function send(document: string, { input }: { input: Input }) {
    const search = document.includes(repeating) ? repeating : dated;
    asked.push([search, input]);
    const reply = await (replies[search].shift() ?? { items: [] });
    if (reply === 'ERROR') throw { errors: [{ message: 'broken' }] };
    return { data: { [search]: reply } };
  }

  // Done with the real clock, before a test fakes the timers, because the search for begun events
  // waits for the time zones.
  beforeAll(zonesKnown);

  beforeEach(() => {
    vi.spyOn(console, 'error').mockReturnValue();
    addEventCount.mockReset();
    asked = [];
    // The logger has no methods, so a test that reaches the `catch` block of `searchEvents` fails
    // with a TypeError instead of receiving an error result.
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
        { provide: LoggerService, useValue: {} },
        { provide: CategoriesService, useValue: {} },
        { provide: UsageService, useValue: { addEventCount } },
        { provide: FeedbackService, useValue: {} },
      ],
    });
    service = TestBed.inject(EventMainService);
    store = TestBed.inject(StoreService);
  });

  it('shows events with a date before repeating ones, and continues only the search that has more', async () => {
    // Two events don't fill a page of 20, so the token of that search is dropped. The 20 weekly
    // ones do fill it, so "second" is kept. With the last page, that makes 2 + 20 + 1 = 23 events
    // and as many impressions.
    replies = {
      [dated]: [{ items: events('dated ', 2), nextToken: 'never asked for' }],
      [repeating]: [{ items: events('weekly ', 20), nextToken: 'second' }, { items: events('last ', 1) }],
    };
    await service.searchEvents({ categories: ['Music'], subCategories: ['Jazz'] });
    expect(shown()?.slice(0, 3)).toEqual(['dated 0', 'dated 1', 'weekly 0']);
    await more();
    expect(shown()).toHaveLength(23);
    expect(store.getList('events')?.nextToken).toBeNull();
    expect(asked.map(([search, { nextToken }]) => [search, nextToken])).toEqual([
      [dated, null],
      [repeating, null],
      [repeating, 'second'],
    ]);
    expect(asked[0][1].filter?.categories).toEqual(['Music', 'Jazz']);
    expect(addEventCount).toHaveBeenCalledTimes(23);
  });

  it('shows the results of one search if the other fails, and retries the failed one with the next page', async () => {
    replies = { [dated]: [{ items: events('dated ', 1) }], [repeating]: ['ERROR', { items: events('weekly ', 1) }] };
    await service.searchEvents({});
    expect(shown()).toEqual(['dated 0']);
    // The failed search keeps its empty token, so the list's token is `[null,""]`: nothing is left
    // for events with a date, and the repeating ones start at their first page.
    await more();
    expect(shown()).toEqual(['dated 0', 'weekly 0']);
    expect(asked.map(([search]) => search)).toEqual([dated, repeating, repeating]);
  });

  it('repeats the search for events with a date before the list appears if only that one fails', async () => {
    // The second answer goes to the repeated request, which `findPage` sends because the repeating
    // search has shown that the connection works.
    replies = { [dated]: ['ERROR', { items: events('dated ', 1) }], [repeating]: [{ items: events('weekly ', 1) }] };
    expect(await service.searchEvents({})).toMatchObject({ error: undefined });
    expect(shown()).toEqual(['dated 0', 'weekly 0']);
  });

  it('reports that events with a date are missing, instead of adding them far below with the next page', async () => {
    // Both the request and its single repetition fail. The token for events with a date then
    // becomes null, so that the next page can't bring them, and the error is returned along with
    // the weekly event.
    replies = { [dated]: ['ERROR', 'ERROR'], [repeating]: [{ items: events('weekly ', 1) }] };
    expect(await service.searchEvents({})).toMatchObject({ error: 'ERROR', nextToken: null });
    expect(shown()).toEqual(['weekly 0']);
  });

  const on = (id: string, startDate: string, endDate: string): AnyEvent => ({ id, startDate, endDate });

  it('shows events that began tonight at the top from the start, even if they arrive a little later', async () => {
    vi.useFakeTimers({ now: new Date('2026-05-20T21:40') });
    const begun = on('begun', '2026-05-20T21:00', '2026-05-20T23:00');
    const tomorrow = ['fair', 'market'].map((id) => on(id, '2026-05-21T10:00', '2026-05-21T20:00'));
    // Takes 400 ms, less than the 500 ms that the first page waits for begun events. Both searches
    // for them get this same answer, and the event still appears once, because events already in
    // the list are skipped.
    const late = new Promise<Reply>((resolve) => setTimeout(() => resolve({ items: [begun] }), 400));
    replies = { [dated]: [{ items: tomorrow }, late, late], [repeating]: [] };
    // Not awaited, because the search can't finish until the next line moves the clock.
    void service.searchEvents(dateWindow('All'));
    await vi.advanceTimersByTimeAsync(400);
    expect(shown()).toEqual(['begun', 'fair', 'market']);
    vi.useRealTimers();
  });

  it('adds events that have begun as soon as they load, without moving cards that the user may tap', async () => {
    vi.useFakeTimers({ now: new Date('2026-05-20T21:10') });
    const over = on('over', '2026-05-20T18:00', '2026-05-20T20:00');
    const begun = on('begun', '2026-05-20T21:00', '2026-05-20T23:00');
    const concert = on('concert', '2026-05-20T22:00', '2026-05-20T23:00');
    const fair = on('fair', '2026-05-21T10:00', '2026-05-21T20:00');
    const festival = on('festival', '2026-05-18T10:00', '2026-05-22T20:00');
    let answerLate!: (late: Reply) => void;
    const late = new Promise<Reply>((resolve) => (answerLate = resolve));
    // One of the two events is over, so the service stops here and doesn't ask for the next page,
    // despite the token.
    const latestBegun = { items: [begun, over], nextToken: 'never asked for' };
    replies = { [dated]: [{ items: [concert, fair] }, latestBegun, late], [repeating]: [] };
    void service.searchEvents(dateWindow('All'));
    // The list appears after 500 ms, as one search is still open, and "begun" is put on top at
    // once. At 1000 ms, the cards have been visible for 500 ms, longer than the 300 ms after which
    // they stay in place.
    await vi.advanceTimersByTimeAsync(1000);
    expect(shown()).toEqual(['begun', 'concert', 'fair']);
    answerLate({ items: [festival, begun, over], nextToken: 'never asked for' });
    await vi.advanceTimersByTimeAsync(0);
    // "festival" comes after the first two rows, which are in sight and therefore fixed: first row
    // 0 plus 2. "begun" isn't added twice, and "over" is left out.
    expect(shown()).toEqual(['begun', 'concert', 'festival', 'fair']);
    expect(asked).toHaveLength(4);
    vi.useRealTimers();
  });

  it('fails if one search fails and the other finds nothing', async () => {
    replies = { [dated]: [], [repeating]: ['ERROR'] };
    expect(await service.searchEvents({})).toBe('ERROR');
    // The failure is returned before anything is stored, so the list stays null, as the start of
    // the search has set it.
    expect(store.getList('events')).toBeNull();
  });

  it('ignores the response to an older search', async () => {
    let answerLate!: (late: Reply) => void;
    const late = new Promise<Reply>((resolve) => (answerLate = resolve));
    replies = { [dated]: [late, { items: events('new ', 1) }], [repeating]: [] };
    const old = service.searchEvents({ categories: ['Comedy'] });
    await service.searchEvents({ categories: ['Music'] });
    answerLate({ items: events('old ', 3) });
    // Ensures that the late answer has been processed before the list is checked. It adds neither
    // cards nor impressions.
    await old;
    expect(shown()).toEqual(['new 0']);
    expect(addEventCount).toHaveBeenCalledTimes(1);
  });

  it('leaves out weekly events that are already over today', async () => {
    vi.useFakeTimers({ now: new Date('2026-05-20T20:40') });
    // 20 May 2026 is a Wednesday, day 3. At 20:40, "early" is over, so its next date is a week
    // later, after the window's end at 02:00. "various" has no fixed weekday and hence no known
    // date. Without an end, as for "All", neither is left out.
    const wednesdays: AnyEvent = { type: 'REPEAT', daysOfWeek: [3] };
    const early = { id: 'early', startTime: '18:00', endTime: '19:00', ...wednesdays };
    const various: AnyEvent = { id: 'various', type: 'REPEAT', daysOfWeek: [-1], startTime: '18:00' };
    const late = { id: 'late', startTime: '21:00', endTime: '23:00', ...wednesdays };
    replies = { [dated]: [], [repeating]: [{ items: [early, various, late] }, { items: [early, various, late] }] };
    await service.searchEvents(dateWindow('Today'));
    expect(shown()).toEqual(['late']);
    expect(asked[1][1].filter).toMatchObject({ start: null, end: null, daysOfWeek: [3] });
    await service.searchEvents(dateWindow('All'));
    expect(shown()).toEqual(['early', 'various', 'late']);
    vi.useRealTimers();
  });
});
