import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { GraphqlClient } from 'app/api/graphql-client';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { ClaimedOffersService } from './claimed-offers.service';

const now = new Date('2026-05-15T20:40:00Z');
const claims = [
  { id: 'not redeemed', activated: null },
  { id: 'a day ago', entityId: '42', activated: '2026-05-14T20:40:00.000Z' },
  { id: 'longer ago', entityId: '42', activated: '2026-05-14T20:39:59.999Z' },
];

afterEach(() => vi.useRealTimers());

it('takes back what was redeemed more than a day ago, also when the backend is not told', async () => {
  vi.useFakeTimers({ now });
  const send = vi.fn().mockRejectedValue({ errors: [{ message: 'Network Error' }] });
  const error = vi.fn();
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: GraphqlClient, useValue: { send } },
      { provide: LoggerService, useValue: { error } },
    ],
  });
  const store = TestBed.inject(StoreService);
  store.setList('userOffers', { items: claims, nextToken: null });

  await TestBed.inject(ClaimedOffersService).deleteOldOffers(claims);
  expect(store.getList('userOffers')?.items).toEqual(claims.slice(0, 2));
  const input = { id: 'longer ago', entityId: '42', status: 'INACTIVE', updatedAt: now.getTime() };
  expect(send.mock.calls.map(([, variables]) => variables)).toEqual([{ input }]);
  expect(error).toHaveBeenCalledWith('NETWORK', 'REMOVING OLD OFFERS');
});
