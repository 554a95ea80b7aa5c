import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { GraphqlClient } from 'app/api/graphql-client';
import type { PagedList } from 'app/api/models/paged-list';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { UserCollectionsService } from './user-collections.service';

type Ids = string[];

const noConnection = { errors: [{ message: 'Network Error' }] };
const hoursAgo = (hours: number) => new Date(Date.now() - hours * 60 * 60 * 1000);

/** Records that every list takes. */
const page = (ids: Ids, nextToken: string | null = null, details: object = {}) => ({
  items: ids.map((id) => ({ id, offer: {}, event: {}, eventStartTimestamp: Date.now(), ...details })),
  nextToken,
});

/** The page, wherever the app looks for it. */
const reply = (records: PagedList<object>) => ({
  data: {
    listUserBookings: records,
    listUserTickets: records,
    getUser: { tableBookings: records, offers: records, subscriptions: records, userEvents: records },
  },
});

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
      providers: [
        provideTranslateService(),
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
      ],
    });
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    store = TestBed.inject(StoreService);
    collections = TestBed.inject(UserCollectionsService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: '17' });
  });

  afterEach(() => vi.useRealTimers());

  const lists = [
    { list: 'userBookings', load: () => collections.getUserBookings() },
    { list: 'userEvents', load: () => collections.getUserEvents() },
    { list: 'userTables', load: () => collections.getUserTables() },
    { list: 'userTickets', load: () => collections.getUserTickets() },
    { list: 'userOffers', load: () => collections.getUserOffers() },
    { list: 'userPlaces', load: () => collections.getUserSubscriptions() },
  ] as const;

  it.each(lists)('loads $list afresh, and keeps what is there when that fails', async ({ list, load }) => {
    send.mockRejectedValueOnce(noConnection);
    await load();
    expect(store.getList(list)).toEqual({ items: [], nextToken: null, error: 'NETWORK' });

    for (const found of [['a', 'b'], ['c']]) {
      send.mockResolvedValueOnce(reply(page(found)));
      await load();
      expect(ids(list)).toEqual(found);
    }
    send.mockRejectedValueOnce(noConnection);
    await load();
    expect(ids(list)).toEqual(['c']);
    expect(send.mock.calls.every(([, , mode]) => mode === 'AMAZON_COGNITO_USER_POOLS')).toBe(true);
  });

  it.each([
    { list: 'userBookings', loadNext: () => collections.getUserBookings('2nd') },
    { list: 'userEvents', loadNext: () => collections.getUserEvents(true) },
    { list: 'userTickets', loadNext: () => collections.getUserTickets(true) },
    { list: 'userOffers', loadNext: () => collections.getUserOffers('2nd') },
    { list: 'userPlaces', loadNext: () => collections.getUserSubscriptions(true) },
  ] as const)('adds the next page to $list once', async ({ list, loadNext }) => {
    store.setList(list, page(['a'], '2nd'));
    send.mockRejectedValueOnce(noConnection);
    await loadNext();
    expect(store.getList(list)).toMatchObject({ items: [{ id: 'a' }], nextToken: '2nd', error: 'NETWORK' });

    send.mockResolvedValue(reply(page(['b'])));
    await Promise.all([loadNext(), loadNext()]);
    expect(sent()).toMatchObject({ nextToken: '2nd' });
    expect(store.getList(list)).toMatchObject({
      items: [{ id: 'a' }, { id: 'b' }],
      nextToken: null,
      error: undefined,
    });
  });

  it('shows a new record once, also when it comes with the next page', async () => {
    store.setList('userPlaces', page(['new', 'a'], '2nd'));
    send.mockResolvedValue(reply(page(['b', 'new'])));
    await collections.getUserSubscriptions(true);
    expect(ids('userPlaces')).toEqual(['new', 'a', 'b']);
  });

  it('asks for no page after the last one', async () => {
    await collections.getUserTickets(true);
    store.setList('userPlaces', page(['a']));
    await collections.getUserSubscriptions(true);
    expect(send).not.toHaveBeenCalled();
  });

  it.each(lists.filter(({ list }) => ['userEvents', 'userTickets', 'userOffers'].includes(list)))(
    'shows the saved copy of $list without a connection',
    async ({ list, load }) => {
      send.mockResolvedValueOnce(reply(page(['a'], '2nd')));
      await load();
      store.setList(list, null);
      send.mockRejectedValueOnce(noConnection);
      await load();
      expect(store.getList(list)).toMatchObject({ items: [{ id: 'a' }], nextToken: '2nd' });
    },
  );

  it.each([
    ['DEFAULT', { eventId: { eq: '5' } }],
    ['REPEAT', { repeatEventId: { eq: '5' } }],
  ] as const)('keeps the tickets for a %s event in a list of their own', async (type, filter) => {
    store.setList('userTickets', page(['a']));
    send.mockResolvedValueOnce(reply(page(['b'])));
    await collections.getUserTickets(false, { id: '5', type }, 30);
    expect(sent()).toMatchObject({ userId: '17', limit: 30, filter: { status: { ne: 'INACTIVE' }, ...filter } });
    expect([ids('userTickets'), ids('userTickets-5')]).toEqual([['a'], ['b']]);
  });

  it.each([
    { now: '2026-05-15T20:40', first: '2026-05-15T00:00' },
    { now: '2026-05-15T06:00', first: '2026-05-15T00:00' },
    { now: '2026-05-15T05:59', first: '2026-05-14T00:00' },
  ])('asks at $now for the bookings from $first on', async ({ now, first }) => {
    vi.setSystemTime(now);
    send.mockResolvedValueOnce(reply(page([])));
    await collections.getUserBookings();
    expect(sent().dateTimestamp).toEqual({ ge: new Date(first).getTime() });
  });

  const scrolled = [
    { list: 'userEvents', load: (next: boolean) => collections.getUserEvents(next) },
    { list: 'userTickets', load: (next: boolean) => collections.getUserTickets(next) },
    { list: 'userOffers', load: (next: boolean) => collections.getUserOffers(next ? '2nd' : null) },
    { list: 'userPlaces', load: (next: boolean) => collections.getUserSubscriptions(next) },
  ] as const;
  it.each(
    scrolled.flatMap((list) => [
      { ...list, shown: 0, limit: 15 },
      { ...list, shown: 15, limit: 15 },
      { ...list, shown: 29, limit: 30 },
    ]),
  )('reads $limit of $list again where $shown are shown, and the next page alone', async (example) => {
    const { list, load, shown, limit } = example;
    const ids = Array.from({ length: shown }, (_, index) => `${index}`);
    store.setList(list, page(ids, '2nd'));
    send.mockResolvedValue(reply(page([])));
    await load(true);
    expect(sent()).toMatchObject({ limit: 15 });
    await load(false);
    expect(sent()).toMatchObject({ limit });
  });

  it.each(scrolled)('asks once for the next page of $list, also when it is tried again', async ({ list, load }) => {
    store.setList(list, page(['a'], '2nd'));
    for (const [answer, found] of [
      [{}, ['a']],
      [reply(page(['b'])), ['a', 'b']],
    ] as const) {
      send.mockReset().mockResolvedValueOnce(answer);
      await Promise.all([load(true), load(true)]);
      expect(send).toHaveBeenCalledTimes(1);
      expect(ids(list)).toEqual(found);
    }
  });

  it('gives a claim back a day after it was redeemed', async () => {
    const [fresh, old] = [23, 25].map((hours) => ({ activated: hoursAgo(hours).toISOString() }));
    const claims = [...page(['fresh'], null, fresh).items, ...page(['old'], null, old).items];
    send.mockResolvedValue(reply({ items: claims, nextToken: null }));
    await collections.getUserOffers();
    expect(ids('userOffers')).toEqual(['fresh']);
    expect(send).toHaveBeenCalledTimes(2);
    expect(sent().input).toMatchObject({ id: 'old', status: 'INACTIVE' });
  });

  it('keeps the activation of an offer that an earlier answer does not know of', async () => {
    const activated = hoursAgo(0).toISOString();
    store.setList('userOffers', page(['a'], null, { activated }));
    send.mockResolvedValueOnce(reply(page(['a', 'b'], null, { activated: null })));
    await collections.getUserOffers();
    expect(store.getList('userOffers')!.items.map((claim) => !!claim.activated)).toEqual([true, false]);
  });

  it('shows the load that was started last, and no page that continues an earlier one', async () => {
    store.setList('userBookings', page(['a'], '2nd'));
    const [next, first, refresh] = [holdAnswer(), holdAnswer(), holdAnswer()];
    const loads = [collections.getUserBookings('2nd'), collections.getUserBookings(), collections.getUserBookings()];
    await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(3));
    refresh(reply(page(['new'], 'other')));
    await loads[2];
    first(reply(page(['a'], '2nd')));
    next(reply(page(['b'])));
    await Promise.all(loads);
    expect(ids('userBookings')).toEqual(['new']);
  });

  it('keeps a follow that is being made, which the backend does not know of yet', async () => {
    const made = { id: 'new', status: 'PENDING' as const, entity: { id: '42' } };
    store.setList('userPlaces', { items: [made, { id: 'a' }], nextToken: null });
    send.mockResolvedValueOnce(reply(page(['a'])));
    await collections.getUserSubscriptions();
    expect(ids('userPlaces')).toEqual(['new', 'a']);
  });

  it('leaves out what was removed while the answer was on its way', async () => {
    store.setList('userBookings', page(['a', 'b']));
    const answer = holdAnswer();
    const load = collections.getUserBookings();
    await vi.waitFor(() => expect(send).toHaveBeenCalled());
    store.removeFromList('userBookings', { id: 'a' });
    answer(reply(page(['a', 'b', 'c'])));
    await load;
    expect(ids('userBookings')).toEqual(['b', 'c']);
  });

  it('shows all that comes to a list that was cleared meanwhile', async () => {
    store.setList('userOffers', page(['a', 'b']));
    const answer = holdAnswer();
    const load = collections.getUserOffers();
    await vi.waitFor(() => expect(send).toHaveBeenCalled());
    store.setList('userOffers', null);
    answer(reply(page(['a', 'b'])));
    await load;
    expect(ids('userOffers')).toEqual(['a', 'b']);
  });

  it('shows what came when the load after it has failed', async () => {
    const [first, refresh] = [holdAnswer(), holdAnswer()];
    const loads = [collections.getUserBookings(), collections.getUserBookings()];
    refresh(Promise.reject(noConnection));
    await loads[1];
    first(reply(page(['a'])));
    await loads[0];
    expect(ids('userBookings')).toEqual(['a']);
  });

  it.each([
    ['signed out', () => store.setKey('authenticated', false)],
    ['given the phone to another one', () => store.setObject('currentUser', { id: '18' })],
  ])('shows and changes nothing once the user has %s', async (_, leave) => {
    const answer = holdAnswer();
    const load = collections.getUserOffers();
    await vi.waitFor(() => expect(send).toHaveBeenCalled());
    store.resetAllStores();
    leave();
    answer(reply(page(['old'], null, { activated: hoursAgo(25).toISOString() })));
    await load;
    expect(store.getList('userOffers')).toBeNull();
    expect(await store.countItemsInList('userOffers', 'list')).toBe(0);
    expect(send).toHaveBeenCalledTimes(1);
  });
});
