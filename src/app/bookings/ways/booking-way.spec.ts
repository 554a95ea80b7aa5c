import type { BookingConfig } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { bookingWay, confirmsAtOnce } from './booking-way';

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
])('books by %s with the settings %j at the venue %j', (way, bookingConfig, venue) => {
  expect(bookingWay({ ...venue, config: { bookingConfig } })).toBe(way);
});

it('no longer confirms bookings automatically once all tables were withdrawn', () => {
  const config = (type: BookingConfig['type']) => ({ bookingConfig: { type, canAutoBook: true } });
  const venues = [
    { bookingTables, config: config('BOOKING') },
    { bookingTables: withdrawn, config: config('BOOKING') },
    { config: config('ENQUIRY') },
  ];
  expect(venues.map(confirmsAtOnce)).toEqual([true, false, true]);
});
