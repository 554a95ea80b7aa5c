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

/** Fields that make any list take a record. */
const listed = {
  offer: {},
  event: {},
  publisher: {},
  list: {},
  dateTimestamp: Date.now(),
  eventDate: Date.now(),
  eventStartTimestamp: Date.now(),
};

const page = (ids: string[], nextToken: string | null = null): PagedList<{ id: string }> => ({
  items: ids.map((id) => ({ id, ...listed })),
  nextToken,
});

/** The page, wherever the app looks for it. */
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
const lists = [...paged, ownTables];
/** A list whose pages come when somebody scrolls to them. */
const byPage = { ...ownEvents, isWhole: false };

describe('the lists of a user', () => {
  const send = vi.fn();
  let store: StoreService;
  let collections: UserCollectionsService;

  const ids = (list: Parameters<StoreService['getList']>[0]) => store.getList(list)?.items.map(({ id }) => id);
  const sent = () => send.mock.lastCall![1];
  /** Gives the function that answers the next request. */
  function holdAnswer() {
    let answer!: (reply: object) => void;
    send.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    return answer;
  }

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [{ provide: GraphqlClient, useValue: { send } }],
    });
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    store = TestBed.inject(StoreService);
    collections = TestBed.inject(UserCollectionsService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: '17' });
  });

  it.each(lists)(
    'loads $name afresh, and keeps what is there when that fails, until the line is back',
    async (list) => {
      send.mockRejectedValueOnce(noConnection);
      await collections.read(list);
      expect(store.getList(list.name)).toEqual({ items: [], nextToken: null, error: 'NETWORK' });

      for (const found of [['a', 'b'], ['c']]) {
        send.mockResolvedValueOnce(reply(page(found)));
        await collections.read(list);
        expect(ids(list.name)).toEqual(found);
      }
      send.mockRejectedValueOnce(noConnection);
      await collections.read(list);
      expect(ids(list.name)).toEqual(['c']);

      send.mockResolvedValueOnce(reply(page(['d'])));
      for (const isOffline of [true, false]) store.setKey('isOffline', isOffline);
      await vi.waitFor(() => expect(ids(list.name)).toEqual(['d']));
      expect(send.mock.calls.every(([, , mode]) => mode === 'AMAZON_COGNITO_USER_POOLS')).toBe(true);
    },
  );

  it.each(paged)('adds the next page to $name once, also when it is tried again', async (list) => {
    store.setList(list.name, page(['a'], '2nd'));
    send.mockRejectedValue(noConnection);
    await Promise.all([collections.read(list, true), collections.read(list, true)]);
    expect(send).toHaveBeenCalledTimes(1);
    expect(store.getList(list.name)).toMatchObject({ items: [{ id: 'a' }], nextToken: '2nd', error: 'NETWORK' });

    send.mockReset().mockResolvedValue(reply(page(['b'])));
    await Promise.all([collections.read(list, true), collections.read(list, true)]);
    expect(send).toHaveBeenCalledTimes(1);
    expect(sent()).toMatchObject({ nextToken: '2nd' });
    expect(ids(list.name)).toEqual(['a', 'b']);
    expect(store.getList(list.name)!.error).toBeUndefined();

    await collections.read(list, true);
    expect(send).toHaveBeenCalledTimes(1);
  });

  it.each(lists.filter(({ isSaved }) => isSaved))(
    'shows the saved copy of $name without a connection',
    async (list) => {
      send.mockResolvedValueOnce(reply(page(['a'], '2nd')));
      await collections.read(list);
      store.setList(list.name, null);
      send.mockRejectedValueOnce(noConnection);
      await collections.read(list);
      expect(store.getList(list.name)).toMatchObject({ items: [{ id: 'a' }], nextToken: '2nd' });
    },
  );

  it.each([
    { shown: 0, limit: 15 },
    { shown: 15, limit: 15 },
    { shown: 29, limit: 30 },
  ])('reads $limit records again where $shown are shown, and the next page alone', async ({ shown, limit }) => {
    const ids = Array.from({ length: shown }, (_, index) => `${index}`);
    store.setList('userEvents', page(ids, '2nd'));
    send.mockResolvedValue(reply(page([])));
    await collections.read(byPage, true);
    expect(sent()).toMatchObject({ limit: 15 });
    await collections.read(byPage);
    expect(sent()).toMatchObject({ limit });
  });

  it('reads on while all that comes is over, and until nothing on view is missing', async () => {
    const over = { items: [{ id: 'over', event: {}, eventDate: 0 }], nextToken: '2nd' };
    const [second, third] = [page(['a'], '3rd'), page(['b'], '4th')];
    for (const answer of [over, second]) send.mockResolvedValueOnce(reply(answer));
    await collections.read(byPage);
    expect(store.getList('userEvents')).toMatchObject({ items: [{ id: 'a' }], nextToken: '3rd' });
    send.mockResolvedValueOnce(reply(third));
    await collections.read(byPage, true);

    for (const answer of [over, second, third]) send.mockResolvedValueOnce(reply(answer));
    await collections.read(byPage);
    expect(ids('userEvents')).toEqual(['a', 'b']);
    expect(store.getList('userEvents')?.nextToken).toBe('4th');

    // One page of several fails: what is on view stays.
    send.mockResolvedValueOnce(reply(over)).mockRejectedValue(noConnection);
    await collections.read(byPage);
    expect(ids('userEvents')).toEqual(['a', 'b']);
  });

  it('keeps all tickets on the phone, though nobody scrolls to them', async () => {
    const pages = [page(['a'], '2nd'), page(['b'], '3rd'), page(['c'])];
    for (const answer of pages) send.mockResolvedValueOnce(reply(answer));
    await collections.read(ownTickets());
    await vi.waitFor(async () => expect(await store.countItemsInList('userTickets', 'list')).toBe(3));
  });

  it('shows the load that was started last, and no page that continues an earlier one', async () => {
    store.setList('userBookings', page(['a'], '2nd'));
    const [next, first, refresh] = [holdAnswer(), holdAnswer(), holdAnswer()];
    const loads = [true, false, false].map((isNext) => collections.read(ownBookings, isNext));
    refresh(reply(page(['new'], 'other')));
    await loads[2];
    first(reply(page(['a'], '2nd')));
    next(reply(page(['b'])));
    await Promise.all(loads);
    expect(ids('userBookings')).toEqual(['new']);
  });

  it('shows what came when the load after it has failed', async () => {
    const [first, refresh] = [holdAnswer(), holdAnswer()];
    const loads = [collections.read(ownBookings), collections.read(ownBookings)];
    refresh(Promise.reject(noConnection));
    await loads[1];
    first(reply(page(['a'])));
    await loads[0];
    expect(ids('userBookings')).toEqual(['a']);
  });

  it.each([
    ['signed out', () => store.setKey('authenticated', false)],
    ['given the phone to another one', () => store.setObject('currentUser', { id: '18' })],
  ])('shows nothing once the user has %s', async (_, leave) => {
    const answer = holdAnswer();
    const load = collections.read(ownClaims);
    store.resetAllStores();
    leave();
    answer(reply(page(['old'])));
    expect(await load).toBeNull();
    collections.add(ownClaims, { id: 'late', userId: '17' });
    expect(store.getList('userOffers')).toBeNull();
    expect(await store.countItemsInList('userOffers', 'list')).toBe(0);
  });

  describe('changed while they are read', () => {
    const [known, unknown] = [
      { id: 'b', status: 'ACTIVE' },
      { id: 'unknown', status: 'ACTIVE' },
    ] as const;

    it.each([
      { name: 'the first page comes', isNext: false, before: page(['a']), shown: ['new', 'b', 'c'] },
      { name: 'the next page comes', isNext: true, before: page(['0'], '2nd'), shown: ['new', '0', 'b', 'c'] },
      { name: 'they were never read', isNext: false, before: null, shown: ['new', 'b', 'c'] },
    ])('stay so when $name', async ({ isNext, before, shown }) => {
      store.setList('userEvents', before);
      const answer = holdAnswer();
      const load = collections.read(ownEvents, isNext);
      collections.remove(ownEvents, { id: 'a' });
      collections.update(ownEvents, known);
      collections.update(ownEvents, unknown);
      send.mockReturnValue(new Promise(() => undefined));
      collections.add(ownEvents, { id: 'new' });
      answer(reply(page(['a', 'b', 'c'])));
      await load;
      expect(ids('userEvents')).toEqual(shown);
      expect(store.getList('userEvents')!.items.find(({ id }) => id === 'b')!.status).toBe('ACTIVE');
    });

    it('stay so when a page clears them to have them read anew', async () => {
      store.setList('userOffers', page(['a', 'b']));
      const answer = holdAnswer();
      const load = collections.read(ownClaims);
      collections.add(ownClaims, { id: 'new' });
      store.setList('userOffers', null);
      answer(reply(page(['a', 'b'])));
      await load;
      expect(ids('userOffers')).toEqual(['new', 'a', 'b']);
    });
  });

  describe('read as they were before the user has changed them', () => {
    const city = { dateTimestamp: Date.now(), entity: { city: 'London' } };
    const old = { ...city, status: 'PENDING', confirmed: null, tableId: null };
    const read = async (...items: object[]) => {
      send.mockResolvedValueOnce(reply({ items, nextToken: null }));
      await collections.read(ownBookings);
      return store.getList('userBookings')!.items;
    };
    beforeEach(() => read({ id: 'kept', ...old }, { id: 'removed', ...old }));
    afterEach(() => vi.useRealTimers());

    it('hold what has changed, until every read knows of it', async () => {
      collections.add(ownBookings, { id: 'new', ...city });
      collections.update(ownBookings, { id: 'kept', status: 'ACTIVE' });
      collections.remove(ownBookings, { id: 'removed' });
      const before = [
        { id: 'kept', ...old },
        { id: 'removed', ...old },
      ];
      expect(await read(...before)).toMatchObject([{ id: 'new' }, { id: 'kept', status: 'ACTIVE' }]);
      vi.useFakeTimers({ now: Date.now() + 10_000, toFake: ['Date'] });
      expect(await read(...before)).toEqual(before);
    });

    it('show what others have changed since', async () => {
      collections.add(ownBookings, { id: 'new', ...city, status: 'PENDING' });
      collections.update(ownBookings, { id: 'kept', status: 'PENDING', tableId: '7' });
      const since = [
        { id: 'kept', ...old, status: 'INACTIVE' },
        { id: 'new', ...old, status: 'ACTIVE' },
      ];
      expect(await read(...since)).toEqual([{ ...since[0], tableId: '7' }, since[1]]);
    });

    it('follow no single record that was read, which may be older still', async () => {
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

  it('read what there is beside the first record that is added, and tell when that fails', async () => {
    send.mockRejectedValueOnce(noConnection);
    collections.add(ownBookings, { id: 'new' });
    expect(store.getList('userBookings')).toEqual({ items: [{ id: 'new' }], nextToken: null });
    await vi.waitFor(() =>
      expect(store.getList('userBookings')).toEqual({ items: [{ id: 'new' }], nextToken: null, error: 'NETWORK' }),
    );
    // It fails once more.
    send.mockRejectedValueOnce(noConnection);
    await collections.read(ownBookings);
    expect(store.getList('userBookings')).toMatchObject({ items: [{ id: 'new' }], error: 'NETWORK' });

    send.mockReset().mockResolvedValueOnce(reply(page(['new', 'old'])));
    collections.add(ownBookings, { id: 'newer' });
    collections.add(ownBookings, { id: 'newest' });
    await vi.waitFor(() => expect(ids('userBookings')).toEqual(['newest', 'newer', 'new', 'old']));
    expect(store.getList('userBookings')!.error).toBeUndefined();
    expect(send).toHaveBeenCalledTimes(1);
  });

  it.each([
    { copy: null, saved: ['newer', 'new'] },
    { copy: page(['a', 'b'], '3rd'), saved: ['newer', 'new', 'a', 'b'] },
  ])('are on the phone with what was added, though the app ends before they are read: $saved', async (kept) => {
    if (kept.copy) store.setStoreData('userOffers', kept.copy);
    const answer = holdAnswer();
    collections.add(ownClaims, page(['new']).items[0]);
    collections.add(ownClaims, page(['newer']).items[0]);
    const saved = () => firstValueFrom(store.getDataFromLocalDb('userOffers', 'list'));
    await vi.waitFor(async () => expect((await saved())?.items.map(({ id }) => id)).toEqual(kept.saved));
    expect((await saved())!.nextToken).toBe(kept.copy?.nextToken ?? null);
    expect(ids('userOffers')).toEqual(kept.saved);

    answer(reply(page(['a'])));
    await vi.waitFor(() => expect(ids('userOffers')).toEqual(['newer', 'new', 'a']));
    collections.remove(ownClaims, { id: 'new' });
    await vi.waitFor(async () => expect((await saved())?.items.map(({ id }) => id)).toEqual(['newer', 'a']));
    expect(send).toHaveBeenCalledTimes(1);
  });

  it('lose what is removed while they were never read', async () => {
    send.mockRejectedValue(noConnection);
    collections.add(ownClaims, page(['new']).items[0]);
    await vi.waitFor(() => expect(store.getList('userOffers')!.error).toBe('NETWORK'));
    collections.remove(ownClaims, { id: 'new' });
    await vi.waitFor(async () => expect(await store.countItemsInList('userOffers', 'list')).toBe(0));
    expect(ids('userOffers')).toEqual([]);
  });

  it.each([
    { name: 'rows on view', shown: page(['a']) },
    { name: 'the copy on the phone', shown: null },
    { name: 'no rows', shown: page([]) },
  ])('tell when $name couldn’t be read anew, until they are or the user tries again', async ({ shown }) => {
    vi.useFakeTimers();
    const failure = () => store.getList('userEvents')?.outOfDate;
    store.setStoreData('userEvents', shown ?? page(['a']));
    store.setList('userEvents', shown);
    send.mockRejectedValueOnce(noConnection);
    await collections.read(ownEvents);
    expect(failure()).toBe('NETWORK');

    // By itself, the app tries again without a flicker.
    const retry = holdAnswer();
    await vi.advanceTimersByTimeAsync(10_000);
    expect([send.mock.calls.length, failure()]).toEqual([2, 'NETWORK']);
    retry(Promise.reject(noConnection));
    const answer = holdAnswer();
    const reading = collections.read(ownEvents);
    expect(failure()).toBeUndefined();
    answer(reply(page(['b'])));
    await reading;
    expect([ids('userEvents'), failure()]).toEqual([['b'], undefined]);
    vi.useRealTimers();
  });

  it('keep the copy on the phone when a record is added before they were read', async () => {
    store.setList('userEvents', page(['old']), true);
    store.setList('userEvents', null);
    send.mockRejectedValue(noConnection);
    collections.add(ownEvents, page(['new']).items[0]);
    await vi.waitFor(() => expect(ids('userEvents')).toEqual(['new', 'old']));
    // The app is started anew.
    store.setList('userEvents', null);
    await collections.read(ownEvents);
    expect(ids('userEvents')).toEqual(['new', 'old']);
  });
});
