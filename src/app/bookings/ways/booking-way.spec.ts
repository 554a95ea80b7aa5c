import type { BookingConfig } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { bookingWay, confirmsAtOnce, isBookedAsBefore } from './booking-way';

const bookingUrl = 'https://example.com/book';
const bookingTables = { items: [{ id: 'withdrawn', status: 'INACTIVE' as const }, { id: 'table' }], nextToken: null };
const withdrawn = { ...bookingTables, items: bookingTables.items.slice(0, 1) };

it.each<[string, BookingConfig, Entity]>([
  ['partner', { bookingProvider: 'DESIGNMYNIGHT' }, { bookingUrl }],
  ['website', { type: 'EMAIL' }, { bookingUrl }],
  ['email', { type: 'EMAIL' }, { bookingTables }],
  ['phone', { type: 'PHONE' }, { bookingTables }],
  ['booking-system-modal', { type: 'BOOKING', bookingProvider: 'EMAIL' }, { bookingTables }],
  ['booking', { type: 'BOOKING' }, { bookingTables: withdrawn }],
  ['booking', { type: 'BOOKING' }, {}],
  ['booking', { type: 'ENQUIRY' }, { bookingTables }],
])('books by %s with %j and %j', (way, bookingConfig, venue) => {
  expect(bookingWay({ ...venue, config: { bookingConfig } })).toBe(way);
});

it.each<[string, BookingConfig, Entity, boolean]>([
  ['a table', { type: 'BOOKING' }, { bookingTables, maxBookingLimit: 8 }, true],
  ['a table for fewer', { type: 'BOOKING' }, { bookingTables, maxBookingLimit: 6 }, false],
  ['a table, on other days', { type: 'BOOKING' }, { bookingTables, openHours: { monday: { closed: true } } }, false],
  ['a table, for longer', { type: 'BOOKING', bookingDurationMins: 240 }, { bookingTables }, false],
  ['a request', { type: 'BOOKING' }, { bookingTables: withdrawn }, false],
  ['a call', { type: 'PHONE' }, { bookingTables }, false],
])('who filled in a form for a table for 8 can send it where it takes %s: %j', (_, bookingConfig, venue, isSent) => {
  const before = { bookingTables, config: { bookingConfig: { type: 'BOOKING' as const } } };
  expect(isBookedAsBefore(before, { ...venue, config: { bookingConfig } }, 8)).toBe(isSent);
});

it('sends no request to a venue that has gone over to an outside provider', () => {
  const now: Entity = { config: { bookingConfig: { bookingProvider: 'OPENTABLE' } } };
  expect(isBookedAsBefore({}, now, 2)).toBe(false);
});

it('confirms no booking by itself once all tables have been withdrawn', () => {
  const config = (type: BookingConfig['type']) => ({ bookingConfig: { type, canAutoBook: true } });
  const venues = [
    { bookingTables, config: config('BOOKING') },
    { bookingTables: withdrawn, config: config('BOOKING') },
    { config: config('ENQUIRY') },
  ];
  expect(venues.map(confirmsAtOnce)).toEqual([true, false, true]);
});
