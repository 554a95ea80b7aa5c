/*
 * Runs the real service and the real store against a fake `send`, and checks how responses,
 * failures and the user's own changes end up in the lists and in their copies on the device. A
 * test first queues the responses, then calls `read`, `add`, `update` or `remove`, and finally
 * looks at the store. Responses are used up in the order of the requests, so they must be queued
 * in that order. `holdAnswer` keeps a request open, which lets a test change the list or start
 * other requests in between.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { PagedList } from 'app/api/models/paged-list';
import { StoreService } from 'app/core/store/store.service';
import { ownEvents } from 'app/events/attendance/own-events';
import { ownLists } from 'app/lists/own-lists';
import { savedLists } from 'app/lists/saved-items/saved-lists';
import { ownCards } from 'app/loyalty/own-cards';
import { ownClaims } from 'app/offers/own-claims';
import { firstValueFrom } from 'rxjs';
import { ownBookings } from './own-bookings';
import { ownFollows } from './own-follows';
import { ownTables } from './own-tables';
import { ownTickets } from './own-tickets';
import { UserCollectionsService } from './user-collections.service';

const noConnection = { errors: [{ message: 'Network Error' }] };

/** Fields that make a record pass the filters of all lists. */
const listed = {
  offer: {},
  event: {},
  publisher: {},
  list: {},
  dateTimestamp: Date.now(),
  eventDate: Date.now(),
  eventStartTimestamp: Date.now(),
};

/**
 * `page(['a'], '2nd')` stands for a page with more to come; without a token, the page is the last
 * one.
 */
const page = (ids: string[], nextToken: string | null = null): PagedList<{ id: string }> => ({
  items: ids.map((id) => ({ id, ...listed })),
  nextToken,
});

/** A response that fits the query of any list: all fields contain the same page. */
const reply = (records: PagedList<object>) => ({
  data: {
    listUserBookings: records,
    listUserLoyaltyCards: records,
    listUserSavedItemsQuery: records,
    listUserTickets: records,
    getUser: {
      lists: records,
      offers: records,
      subscriptions: records,
      tableBookings: records,
      userEvents: records,
    },
  },
});

const paged = [ownBookings, ownEvents, ownTickets(), ownClaims, ownCards, ownFollows, ownLists, savedLists];
/**
 * `ownTables` takes part in the reload tests, but not in those that load a next page.
 */
const lists = [...paged, ownTables];
/** A list that loads its next page when the user scrolls to it. */
const byPage = { ...ownEvents, isWhole: false };

describe('UserCollectionsService', () => {
  const send = vi.fn();
  let store: StoreService;
  let collections: UserCollectionsService;

  const ids = (list: Parameters<StoreService['getList']>[0]) => store.getList(list)?.items.map(({ id }) => id);
  const sent = () => send.mock.lastCall![1];
  /** Holds back the next response. Returns the function that sends it. */
  function holdAnswer() {
    // The promise runs its callback at once, so `answer` is set before it is returned. Calling it
    // with a rejected promise makes the held request fail.
    let answer!: (reply: object) => void;
    send.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    return answer;
  }

  beforeEach(() => {
    // Also drops responses that an earlier test has queued but not used; they would otherwise
    // answer the first requests of the next test.
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [{ provide: GraphqlClient, useValue: { send } }],
    });
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    store = TestBed.inject(StoreService);
    collections = TestBed.inject(UserCollectionsService);
    // Both values are needed: `read` waits until there is a current user, and a response is
    // dropped if `authenticated` is false or the user's id has changed since the request.
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: '17' });
  });

  it.each(lists)('reloads $name, keeps the old records if that fails, and retries when back online', async (list) => {
    send.mockRejectedValueOnce(noConnection);
    await collections.read(list);
    // With neither visible records nor a saved copy, the failure is stored as `error` on an empty
    // list.
    expect(store.getList(list.name)).toEqual({ items: [], nextToken: null, error: 'NETWORK' });

    for (const found of [['a', 'b'], ['c']]) {
      send.mockResolvedValueOnce(reply(page(found)));
      await collections.read(list);
      expect(ids(list.name)).toEqual(found);
    }
    // This time the list shows a record, so the failure keeps 'c' and registers the list for a
    // retry. Going offline and online again below triggers that retry without another call of
    // `read`.
    send.mockRejectedValueOnce(noConnection);
    await collections.read(list);
    expect(ids(list.name)).toEqual(['c']);

    send.mockResolvedValueOnce(reply(page(['d'])));
    for (const isOffline of [true, false]) store.setKey('isOffline', isOffline);
    await vi.waitFor(() => expect(ids(list.name)).toEqual(['d']));
    expect(send.mock.calls.every(([, , mode]) => mode === 'AMAZON_COGNITO_USER_POOLS')).toBe(true);
  });

  it.each(paged)('adds the next page to $name only once, also after a retry', async (list) => {
    store.setList(list.name, page(['a'], '2nd'));
    send.mockRejectedValue(noConnection);
    // The first call registers its request before it waits for anything, so the second call finds
    // it and waits for its end. After the failure the token is still '2nd', which lets the same
    // page be requested again.
    await Promise.all([collections.read(list, true), collections.read(list, true)]);
    expect(send).toHaveBeenCalledTimes(1);
    expect(store.getList(list.name)).toMatchObject({ items: [{ id: 'a' }], nextToken: '2nd', error: 'NETWORK' });

    send.mockReset().mockResolvedValue(reply(page(['b'])));
    await Promise.all([collections.read(list, true), collections.read(list, true)]);
    expect(send).toHaveBeenCalledTimes(1);
    expect(sent()).toMatchObject({ nextToken: '2nd' });
    expect(ids(list.name)).toEqual(['a', 'b']);
    expect(store.getList(list.name)!.error).toBeUndefined();

    // The page with 'b' had no token, so there is nothing left to load and `read` returns without
    // a request.
    await collections.read(list, true);
    expect(send).toHaveBeenCalledTimes(1);
  });

  it.each(lists.filter(({ isSaved }) => isSaved))('shows the saved copy of $name when offline', async (list) => {
    send.mockResolvedValueOnce(reply(page(['a'], '2nd')));
    await collections.read(list);
    // Empties only the store. The copy that the first `read` saved on the device stays, and the
    // failed request falls back to it.
    store.setList(list.name, null);
    send.mockRejectedValueOnce(noConnection);
    await collections.read(list);
    expect(store.getList(list.name)).toMatchObject({ items: [{ id: 'a' }], nextToken: '2nd' });
  });

  // A reload asks for enough full pages of 15 to cover the visible rows: 0 rows still need one
  // page, and 29 rows need two, hence 30.
  it.each([
    { shown: 0, limit: 15 },
    { shown: 15, limit: 15 },
    { shown: 29, limit: 30 },
  ])('with $shown records shown, requests $limit for a reload and 15 for the next page', async ({ shown, limit }) => {
    const ids = Array.from({ length: shown }, (_, index) => `${index}`);
    store.setList('userEvents', page(ids, '2nd'));
    send.mockResolvedValue(reply(page([])));
    // The next page has to come first: it is empty and leaves the rows in place, whereas the
    // reload replaces them and so changes the count that the limit is based on.
    await collections.read(byPage, true);
    expect(sent()).toMatchObject({ limit: 15 });
    await collections.read(byPage);
    expect(sent()).toMatchObject({ limit });
  });

  it('requests more pages if all events are over, or until all visible rows are reloaded', async () => {
    // An `eventDate` of 0 lies in 1970, so this record is filtered out and doesn't count towards
    // the rows that a request must find.
    const over = { items: [{ id: 'over', event: {}, eventDate: 0 }], nextToken: '2nd' };
    const [second, third] = [page(['a'], '3rd'), page(['b'], '4th')];
    for (const answer of [over, second]) send.mockResolvedValueOnce(reply(answer));
    await collections.read(byPage);
    expect(store.getList('userEvents')).toMatchObject({ items: [{ id: 'a' }], nextToken: '3rd' });
    send.mockResolvedValueOnce(reply(third));
    await collections.read(byPage, true);

    // Two rows are visible, so the reload needs two. The first page contributes none, the second
    // 'a' and the third 'b'; then it stops, although the token '4th' promises more.
    for (const answer of [over, second, third]) send.mockResolvedValueOnce(reply(answer));
    await collections.read(byPage);
    expect(ids('userEvents')).toEqual(['a', 'b']);
    expect(store.getList('userEvents')?.nextToken).toBe('4th');

    // If some of the pages fail to load, the visible rows stay.
    send.mockResolvedValueOnce(reply(over)).mockRejectedValue(noConnection);
    await collections.read(byPage);
    expect(ids('userEvents')).toEqual(['a', 'b']);
  });

  it('saves all tickets on the device, without scrolling', async () => {
    const pages = [page(['a'], '2nd'), page(['b'], '3rd'), page(['c'])];
    for (const answer of pages) send.mockResolvedValueOnce(reply(answer));
    // Resolves after the first page. Each loaded page then starts the request for the next one in
    // the background, until a page has no token; that is why the count on the device is awaited
    // below.
    await collections.read(ownTickets());
    await vi.waitFor(async () => expect(await store.countItemsInList('userTickets', 'list')).toBe(3));
  });

  it('shows the latest reload, and drops a next page of the old list', async () => {
    store.setList('userBookings', page(['a'], '2nd'));
    // The held responses belong to the requests in the order in which they start: the next page, a
    // first reload and a second reload.
    const [next, first, refresh] = [holdAnswer(), holdAnswer(), holdAnswer()];
    const loads = [true, false, false].map((isNext) => collections.read(ownBookings, isNext));
    // The newest reload answers first and removes the earlier reload from the running requests. It
    // also changes the list's token from '2nd' to 'other', so the page requested with '2nd' no
    // longer fits below the list.
    refresh(reply(page(['new'], 'other')));
    await loads[2];
    first(reply(page(['a'], '2nd')));
    next(reply(page(['b'])));
    await Promise.all(loads);
    expect(ids('userBookings')).toEqual(['new']);
  });

  it('shows an earlier response if the later request has failed', async () => {
    const [first, refresh] = [holdAnswer(), holdAnswer()];
    const loads = [collections.read(ownBookings), collections.read(ownBookings)];
    // A failed request doesn't discard earlier ones; only a successful reload does. The first
    // request may therefore still fill the list.
    refresh(Promise.reject(noConnection));
    await loads[1];
    first(reply(page(['a'])));
    await loads[0];
    expect(ids('userBookings')).toEqual(['a']);
  });

  it.each([
    ['the user has signed out', () => store.setKey('authenticated', false)],
    ['another user has signed in', () => store.setObject('currentUser', { id: '18' })],
  ])('drops a response once %s', async (_, leave) => {
    const answer = holdAnswer();
    const load = collections.read(ownClaims);
    store.resetAllStores();
    leave();
    answer(reply(page(['old'])));
    expect(await load).toBeNull();
    // The record belongs to user 17, who is no longer the current user, so `add` ignores it.
    // Otherwise it would appear in the next user's list and be saved there.
    collections.add(ownClaims, { id: 'late', userId: '17' });
    expect(store.getList('userOffers')).toBeNull();
    expect(await store.countItemsInList('userOffers', 'list')).toBe(0);
  });

  describe('changes during a request', () => {
    const [known, unknown] = [
      { id: 'b', status: 'ACTIVE' },
      { id: 'unknown', status: 'ACTIVE' },
    ] as const;

    // The changes run over the response in the order they were made: from 'a', 'b', 'c', 'a' is
    // removed, 'b' is updated, the unknown id matches nothing and 'new' goes on top. For a next
    // page, 'new' is already visible above '0', so it is skipped when the page is appended.
    it.each([
      { name: 'the first page loads', isNext: false, before: page(['a']), shown: ['new', 'b', 'c'] },
      { name: 'the next page loads', isNext: true, before: page(['0'], '2nd'), shown: ['new', '0', 'b', 'c'] },
      { name: 'the list was never loaded', isNext: false, before: null, shown: ['new', 'b', 'c'] },
    ])('are kept when $name', async ({ isNext, before, shown }) => {
      store.setList('userEvents', before);
      const answer = holdAnswer();
      const load = collections.read(ownEvents, isNext);
      collections.remove(ownEvents, { id: 'a' });
      collections.update(ownEvents, known);
      collections.update(ownEvents, unknown);
      // Leaves any further request open, so that only the held response can still change the list.
      send.mockReturnValue(new Promise(() => undefined));
      collections.add(ownEvents, { id: 'new' });
      answer(reply(page(['a', 'b', 'c'])));
      await load;
      expect(ids('userEvents')).toEqual(shown);
      expect(store.getList('userEvents')!.items.find(({ id }) => id === 'b')!.status).toBe('ACTIVE');
    });

    it('are kept when a page clears the list to reload it', async () => {
      store.setList('userOffers', page(['a', 'b']));
      const answer = holdAnswer();
      const load = collections.read(ownClaims);
      collections.add(ownClaims, { id: 'new' });
      // Removes 'new' from the store, but the running request has recorded the change as well and
      // applies it to the response.
      store.setList('userOffers', null);
      answer(reply(page(['a', 'b'])));
      await load;
      expect(ids('userOffers')).toEqual(['new', 'a', 'b']);
    });
  });

  describe('changes that the backend doesn’t return yet', () => {
    const city = { dateTimestamp: Date.now(), entity: { city: 'London' } };
    const old = { ...city, status: 'PENDING', confirmed: null, tableId: null };
    const read = async (...items: object[]) => {
      send.mockResolvedValueOnce(reply({ items, nextToken: null }));
      await collections.read(ownBookings);
      return store.getList('userBookings')!.items;
    };
    beforeEach(() => read({ id: 'kept', ...old }, { id: 'removed', ...old }));
    afterEach(() => vi.useRealTimers());

    it('are kept for 10 seconds, then the response counts', async () => {
      collections.add(ownBookings, { id: 'new', ...city });
      collections.update(ownBookings, { id: 'kept', status: 'ACTIVE' });
      collections.remove(ownBookings, { id: 'removed' });
      const before = [
        { id: 'kept', ...old },
        { id: 'removed', ...old },
      ];
      expect(await read(...before)).toMatchObject([{ id: 'new' }, { id: 'kept', status: 'ACTIVE' }]);
      // Only `Date` is faked, so real timers keep running while the clock jumps ahead. The same
      // stale response now replaces the user's changes.
      vi.useFakeTimers({ now: Date.now() + 10_000, toFake: ['Date'] });
      expect(await read(...before)).toEqual(before);
    });

    it('don’t hide what others have changed since', async () => {
      collections.add(ownBookings, { id: 'new', ...city, status: 'PENDING' });
      collections.update(ownBookings, { id: 'kept', status: 'PENDING', tableId: '7' });
      const since = [
        { id: 'kept', ...old, status: 'INACTIVE' },
        { id: 'new', ...old, status: 'ACTIVE' },
      ];
      // Own changes are merged field by field. For 'kept', only `tableId` differed from the old
      // record, so '7' stays while the status comes from the response. For 'new', the response's
      // record wins as a whole.
      expect(await read(...since)).toEqual([{ ...since[0], tableId: '7' }, since[1]]);
    });

    it('exclude records that were read one by one, since the list may be newer', async () => {
      // With the source 'read', the visible list changes, but nothing is remembered for later
      // reloads. The next response is therefore shown as it is.
      collections.update(ownBookings, { id: 'kept', status: 'INACTIVE' }, 'read');
      collections.remove(ownBookings, { id: 'removed' }, 'read');
      expect(ids('userBookings')).toEqual(['kept']);
      const latest = [
        { id: 'kept', ...old },
        { id: 'removed', ...old },
      ];
      expect(await read(...latest)).toEqual(latest);
    });
  });

  it('loads the rest of a list when its first record is added, and reports a failure', async () => {
    send.mockRejectedValueOnce(noConnection);
    collections.add(ownBookings, { id: 'new' });
    // `add` shows the record at once; the request it has started is still running and hasn't
    // failed yet.
    expect(store.getList('userBookings')).toEqual({ items: [{ id: 'new' }], nextToken: null });
    await vi.waitFor(() =>
      expect(store.getList('userBookings')).toEqual({ items: [{ id: 'new' }], nextToken: null, error: 'NETWORK' }),
    );
    // The reload fails, too.
    send.mockRejectedValueOnce(noConnection);
    await collections.read(ownBookings);
    expect(store.getList('userBookings')).toMatchObject({ items: [{ id: 'new' }], error: 'NETWORK' });

    send.mockReset().mockResolvedValueOnce(reply(page(['new', 'old'])));
    // The list still counts as not loaded, so this starts a request. The next `add` finds that
    // request running and only adds its change to it, which makes a single request in total.
    collections.add(ownBookings, { id: 'newer' });
    collections.add(ownBookings, { id: 'newest' });
    await vi.waitFor(() => expect(ids('userBookings')).toEqual(['newest', 'newer', 'new', 'old']));
    expect(store.getList('userBookings')!.error).toBeUndefined();
    expect(send).toHaveBeenCalledTimes(1);
  });

  it.each([
    { name: 'no saved copy', copy: null, saved: ['newer', 'new'] },
    { name: 'a saved copy', copy: page(['a', 'b'], '3rd'), saved: ['newer', 'new', 'a', 'b'] },
  ])('with $name, saves added records at once, before the list loads', async (kept) => {
    if (kept.copy) store.setStoreData('userOffers', kept.copy);
    const answer = holdAnswer();
    collections.add(ownClaims, page(['new']).items[0]);
    collections.add(ownClaims, page(['newer']).items[0]);
    const saved = () => firstValueFrom(store.getDataFromLocalDb('userOffers', 'list'));
    await vi.waitFor(async () => expect((await saved())?.items.map(({ id }) => id)).toEqual(kept.saved));
    // The new records are put above the copy, so the copy's token '3rd' still marks where its
    // records end.
    expect((await saved())!.nextToken).toBe(kept.copy?.nextToken ?? null);
    expect(ids('userOffers')).toEqual(kept.saved);

    // The response replaces the copy's records, so 'b' disappears; the two added records are
    // applied again on top.
    answer(reply(page(['a'])));
    await vi.waitFor(() => expect(ids('userOffers')).toEqual(['newer', 'new', 'a']));
    collections.remove(ownClaims, { id: 'new' });
    await vi.waitFor(async () => expect((await saved())?.items.map(({ id }) => id)).toEqual(['newer', 'a']));
    expect(send).toHaveBeenCalledTimes(1);
  });

  it('removes a record from a list that was never loaded', async () => {
    send.mockRejectedValue(noConnection);
    collections.add(ownClaims, page(['new']).items[0]);
    await vi.waitFor(() => expect(store.getList('userOffers')!.error).toBe('NETWORK'));
    // No request is running any more, so the list, now empty, is written straight to the device.
    collections.remove(ownClaims, { id: 'new' });
    await vi.waitFor(async () => expect(await store.countItemsInList('userOffers', 'list')).toBe(0));
    expect(ids('userOffers')).toEqual([]);
  });

  it.each([
    { name: 'visible rows', shown: page(['a']) },
    { name: 'a saved copy', shown: null },
    { name: 'no rows', shown: page([]) },
  ])('with $name, reports a failed reload until one succeeds or the user retries', async ({ shown }) => {
    vi.useFakeTimers();
    const failure = () => store.getList('userEvents')?.outOfDate;
    // Every case has a copy on the device, even if it is empty. Without visible rows, a failure is
    // only reported as `outOfDate` if such a copy exists.
    store.setStoreData('userEvents', shown ?? page(['a']));
    store.setList('userEvents', shown);
    send.mockRejectedValueOnce(noConnection);
    await collections.read(ownEvents);
    expect(failure()).toBe('NETWORK');

    // The automatic retry doesn't hide the failure while it runs.
    const retry = holdAnswer();
    await vi.advanceTimersByTimeAsync(10_000);
    expect([send.mock.calls.length, failure()]).toEqual([2, 'NETWORK']);
    retry(Promise.reject(noConnection));
    const answer = holdAnswer();
    // A normal read hides the failure as soon as it starts, unlike the automatic retry, which runs
    // quietly.
    const reading = collections.read(ownEvents);
    expect(failure()).toBeUndefined();
    answer(reply(page(['b'])));
    await reading;
    expect([ids('userEvents'), failure()]).toEqual([['b'], undefined]);
    vi.useRealTimers();
  });

  it('keeps the saved copy if a record is added before the list has loaded', async () => {
    store.setList('userEvents', page(['old']), true);
    store.setList('userEvents', null);
    send.mockRejectedValue(noConnection);
    collections.add(ownEvents, page(['new']).items[0]);
    await vi.waitFor(() => expect(ids('userEvents')).toEqual(['new', 'old']));
    // The app restarts.
    store.setList('userEvents', null);
    await collections.read(ownEvents);
    // This read fails too, so the rows come from the device. They show that adding 'new' extended
    // the saved copy with 'old' instead of overwriting it.
    expect(ids('userEvents')).toEqual(['new', 'old']);
  });
});
