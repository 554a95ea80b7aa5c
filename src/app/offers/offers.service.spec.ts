/*
 * Runs the offers service against a mocked GraphQL client, so that each test decides what the
 * backend answers and checks what the service makes of it. The mock `send` is shared by the tests
 * and reset before each one, while the store is the real one. Tests that depend on the date or on
 * repeated attempts use fake timers and switch back to real ones before they compare results.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { OffersService } from './offers.service';

const send = vi.fn();
let offers: OffersService;

beforeEach(() => {
  vi.resetAllMocks();
  vi.spyOn(console, 'error').mockReturnValue();
  TestBed.configureTestingModule({
    providers: [
      { provide: GraphqlClient, useValue: { send } },
      { provide: LoggerService, useValue: { error: () => undefined } },
    ],
  });
  offers = TestBed.inject(OffersService);
  // The methods that load single offers or a venue's offers first wait for a value of this key
  // that isn't null. False is enough.
  TestBed.inject(StoreService).setKey('authenticated', false);
});

it.each([
  ['an active offer', { id: '1', status: 'ACTIVE' }, { id: '1', status: 'ACTIVE' }],
  ['null for an inactive offer', { id: '1', status: 'INACTIVE' }, null],
  ['null for an offer that has ended', { id: '1', status: 'ACTIVE', endDate: '2015-06-15' }, null],
  ['null for a missing offer', null, null],
])('getSpecialById returns %s', async (_, getSpecialOffer, expected) => {
  send.mockResolvedValue({ data: { getSpecialOffer } });
  expect(await offers.getSpecialById('1')).toEqual(expected);
});

it('leaves out a venue’s offers that have ended in the venue’s time zone', async () => {
  // This moment is 23:00 UTC on 15 June, which is 19:00 in New York. The offer that ends on the
  // 15th is therefore still valid at the venue, and only the one of the 14th drops out.
  vi.useFakeTimers({ now: new Date('2015-06-16T01:00+02:00'), toFake: ['Date'] });
  const items = ['2015-06-14', '2015-06-15', null].map((endDate) => ({ endDate }));
  const inNewYork = { location: { lat: 40.73, lon: -73.99 }, offers: { items, nextToken: '2nd' } };
  send.mockResolvedValue({ data: { getEntity: inNewYork } });
  const page = await offers.getEntitySpecialOffers('bar', 'OFFER');
  vi.useRealTimers();
  expect(page).toEqual({ items: items.slice(1), nextToken: '2nd' });
});

const [bar, café] = [{ title: 'Bar' }, { title: 'Café' }];

it.each([
  { name: 'sorts them by name, without deleted ones', trouble: null, all: [bar, café], known: [bar, café] },
  { name: 'skips a refused one only before a use', trouble: 'Not Authorized', all: 'ERROR', known: [café] },
  { name: 'fails if the connection is lost', trouble: 'Network Error', all: 'NETWORK', known: undefined },
])('when loading the venues of an offer, $name', async ({ trouble, all, known }) => {
  vi.useFakeTimers();
  const venues: Record<string, object> = {
    c: café,
    b: bar,
    closed: { title: 'Attic', status: 'DELETED' },
  };
  send.mockImplementation(async (_, { id }: { id: string }) => {
    if (trouble && id === 'b') throw { errors: [{ message: trouble }] };
    return { data: { getEntity: venues[id] ?? null } };
  });
  // "gone" is answered with null and "closed" is marked as deleted. Both are left out without
  // counting as failures, so `areAll` can still be true.
  const offer = { availableEntities: ['c', 'gone', 'closed', 'b'] };
  const reading = Promise.all([offers.getOfferEntities(offer), offers.getVenuesForUse(offer)]);
  await vi.runAllTimersAsync();
  vi.useRealTimers();
  // With a refused venue, `getOfferEntities` returns the error, but `getVenuesForUse` returns the
  // café with `areAll` false. After a network failure both return the same error.
  expect(await reading).toEqual([all, known ? { known, areAll: !trouble } : all]);
});

it('lists rewards for the fewest invited friends first, and keeps the list if a reload fails', async () => {
  const items = [{ sharePointsRequiredForAccess: 5 }, {}, { sharePointsRequiredForAccess: 1 }];
  send.mockResolvedValueOnce({ data: { specialOffersByType: { items } } });
  send.mockRejectedValueOnce({ errors: [{ message: 'Broken' }] });
  await offers.getShareSpecialOffers();
  await offers.getShareSpecialOffers();
  // A missing number counts as 0, so the order is 0, 1, 5. The second call fails and returns
  // before it touches the store.
  const sorted = [items[1], items[2], items[0]];
  expect(TestBed.inject(StoreService).getList('shareOffers')).toEqual({ items: sorted, nextToken: null });
});
