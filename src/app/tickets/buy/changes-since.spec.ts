import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Coupon } from 'app/api/models/ticket';
import type { TicketType } from 'app/events/ticket-availability';
import { noChoice } from '../ticket-choice';
import { changesSince } from './changes-since';

const page = <T>(...items: T[]) => ({ items, nextToken: null });
const types = (price: number) => page<TicketType>({ id: 'seat', price });

const pier = { id: 'pier', title: 'The Pier', address: { city: 'Cape Town' } };
const gig: AnyEvent = {
  startDate: '2100-05-28T20:00',
  endDate: '2100-05-28T23:00',
  entity: pier,
  config: { canBuyTickets: true },
  variations: types(100),
};

const date: Occurence = { id: 'friday', startDate: '2100-05-28T20:00', variations: types(100) };
const weekly: AnyEvent = { ...gig, type: 'REPEAT', variations: null, occurences: page(date) };

const tenPercent: Coupon = { discountType: 'PERCENT', discountAmount: 10 };

function look(seen: AnyEvent, event: AnyEvent, coupons: [seen: Coupon | null, now: Coupon | null] = [null, null]) {
  const chosen = (event.occurences ? event.occurences.items[0].variations : event.variations)!.items;
  const purchase = {
    event,
    date: event.occurences?.items[0] ?? null,
    chosen: chosen.map((type) => ({ ...type, ...noChoice, quantitySelected: 2 })),
  };
  return changesSince({ event: seen, coupon: coupons[0] }, { ...purchase, coupon: coupons[1] });
}

it.each<[what: string, seen: AnyEvent, now: AnyEvent, was: string | undefined, is: string | undefined]>([
  ['nothing', gig, { ...gig, title: 'The gig' }, undefined, undefined],
  [
    'the day',
    gig,
    { ...gig, startDate: '2100-05-26T20:00', endDate: '2100-05-26T23:00' },
    'Fri 28th May 8:00pm - 11:00pm',
    'Wed 26th May 8:00pm - 11:00pm',
  ],
  [
    'the year',
    { ...gig, endDate: null },
    { ...gig, startDate: '2101-05-28T20:00', endDate: null },
    'Fri 28th May 8:00pm',
    'Sat 28th May 8:00pm',
  ],
  ['the venue', gig, { ...gig, entity: { ...pier, title: 'The Barn' } }, 'The Pier, Cape Town', 'The Barn, Cape Town'],
  [
    'a place that becomes secret',
    gig,
    { ...gig, entity: null, city: 'cape town' },
    'The Pier, Cape Town',
    'Cape Town (Secret Location)',
  ],
  [
    'the hour of the chosen date',
    weekly,
    { ...weekly, occurences: page({ ...date, startDate: '2100-05-28T21:00' }) },
    'Fri 28th May 8:00pm',
    'Fri 28th May 9:00pm',
  ],
  [
    'another date than the chosen one',
    { ...weekly, occurences: page(date, { id: 'other', startDate: '2100-06-04T20:00' }) },
    { ...weekly, occurences: page(date, { id: 'other', startDate: '2100-06-05T20:00' }) },
    undefined,
    undefined,
  ],
])('a buyer hears that %s has changed', (_, seen, now, was, is) => {
  expect(look(seen, now)).toEqual({ move: was ? { was, is } : null, hasNewPrice: false });
});

it.each<[what: string, price: number, seen: Coupon | null, now: Coupon | null, hasNewPrice: boolean]>([
  ['the price', 120, null, null, true],
  ['what a coupon takes off', 100, tenPercent, { ...tenPercent, discountAmount: 5 }, true],
  ['nothing, with a code that was only typed', 100, null, tenPercent, false],
])('a buyer hears of another price when it is %s that has changed', (_, price, seen, now, hasNewPrice) => {
  expect(look(gig, { ...gig, variations: types(price) }, [seen, now])).toEqual({ move: null, hasNewPrice });
  const dates = page({ ...date, variations: types(price) });
  expect(look(weekly, { ...weekly, occurences: dates }, [seen, now]).hasNewPrice).toBe(hasNewPrice);
});
