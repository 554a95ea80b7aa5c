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
  TestBed.inject(StoreService).setKey('authenticated', false);
});

it.each([
  [
    { id: '1', status: 'ACTIVE' },
    { id: '1', status: 'ACTIVE' },
  ],
  [{ id: '1', status: 'INACTIVE' }, null],
  [null, null],
])('of an offer that is %j a user gets %j', async (getSpecialOffer, expected) => {
  send.mockResolvedValue({ data: { getSpecialOffer } });
  expect(await offers.getSpecialById('1')).toEqual(expected);
});

it.each([
  { name: 'by name, without those that are gone', trouble: null, expected: [{ title: 'Bar' }, { title: 'Café' }] },
  { name: 'only all together', trouble: { errors: [{ message: 'Broken' }] }, expected: 'ERROR' },
])('the venues of an offer are told $name', async ({ trouble, expected }) => {
  vi.useFakeTimers();
  const venues: Record<string, object> = {
    c: { title: 'Café' },
    b: { title: 'Bar' },
    closed: { title: 'Attic', status: 'DELETED' },
  };
  send.mockImplementation(async (_, { id }: { id: string }) => {
    if (trouble && id === 'b') throw trouble;
    return { data: { getEntity: venues[id] ?? null } };
  });
  const reading = offers.getOfferEntities({ availableEntities: ['c', 'gone', 'closed', 'b'] });
  await vi.runAllTimersAsync();
  vi.useRealTimers();
  expect(await reading).toEqual(expected);
});

it('lists first what takes the fewest friends, and keeps the list when it can’t be read again', async () => {
  const items = [{ sharePointsRequiredForAccess: 5 }, {}, { sharePointsRequiredForAccess: 1 }];
  send.mockResolvedValueOnce({ data: { specialOffersByType: { items } } });
  send.mockRejectedValueOnce({ errors: [{ message: 'Broken' }] });
  await offers.getShareSpecialOffers();
  await offers.getShareSpecialOffers();
  const sorted = [items[1], items[2], items[0]];
  expect(TestBed.inject(StoreService).getList('shareOffers')).toEqual({ items: sorted, nextToken: null });
});
