/*
 * Checks `hasEnded` at a single moment, which falls on different days in Cape Town and New York.
 * Each row gives an offer and the expected answer. Together they cover missing or unreadable end
 * dates, hours past midnight and a venue in another zone.
 */
import type { SpecialOffer } from 'app/api/models/offer';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { hasEnded } from './has-ended';

beforeAll(zonesKnown);

const newYork = { location: { lat: 40.73, lon: -73.99 } };

// The time is 1:00 on the 16th in Cape Town, and 19:00 on the 15th in New York.
it.each<{ name: string; offer: SpecialOffer; isOver: boolean }>([
  { name: 'without an end', offer: {}, isOver: false },
  { name: 'with an invalid end', offer: { endDate: 'soon' }, isOver: false },
  { name: 'with a number as its end', offer: { endDate: '1434326400000' }, isOver: false },
  { name: 'until 16 June', offer: { endDate: '2015-06-16' }, isOver: false },
  { name: 'until 0:30 on 16 June', offer: { endDate: '2015-06-16T00:30+02:00' }, isOver: false },
  { name: 'until 15 June', offer: { endDate: '2015-06-15' }, isOver: true },
  { name: 'until 23:30 on 15 June', offer: { endDate: '2015-06-15T23:30+02:00' }, isOver: true },
  {
    name: 'until 15 June, from 22:00 to 2:00',
    offer: { endDate: '2015-06-15', startTime: '22:00', endTime: '02:00' },
    isOver: false,
  },
  {
    name: 'until 14 June, from 22:00 to 2:00',
    offer: { endDate: '2015-06-14', startTime: '22:00', endTime: '02:00' },
    isOver: true,
  },
  {
    name: 'until 15 June, from 18:00 to 23:00',
    offer: { endDate: '2015-06-15', startTime: '18:00', endTime: '23:00' },
    isOver: true,
  },
  { name: 'until 15 June in New York', offer: { endDate: '2015-06-15', entity: newYork }, isOver: false },
  { name: 'until 14 June in New York', offer: { endDate: '2015-06-15T02:00Z', entity: newYork }, isOver: true },
])('at 1:00 on 16 June, an offer $name has ended: $isOver', ({ offer, isOver }) => {
  // Most rows name no venue, so the device's zone decides what day it is. The test fixes that
  // zone, because the same moment is 23:00 on 15 June in UTC, where the offer "until 15 June"
  // would still be running.
  vi.stubEnv('TZ', 'Africa/Johannesburg');
  expect(hasEnded(offer, new Date('2015-06-16T01:00+02:00'))).toBe(isOver);
  vi.unstubAllEnvs();
});
