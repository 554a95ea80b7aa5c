import type { BookingConfig } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { bookingWayOfPage } from './booking-way';

const bookingUrl = 'https://example.com/book';
const bookingTables = { items: [{ id: 'table' }], nextToken: null };

it.each<[string, BookingConfig, Entity]>([
  ['partner', { bookingProvider: 'DESIGNMYNIGHT' }, { bookingUrl }],
  ['website', { type: 'EMAIL' }, { bookingUrl }],
  ['email', { type: 'EMAIL' }, { bookingTables }],
  ['phone', { type: 'PHONE' }, { bookingTables }],
  ['booking-system-modal', { type: 'BOOKING' }, { bookingTables }],
  ['booking', { type: 'BOOKING' }, {}],
  ['booking', { type: 'ENQUIRY' }, { bookingTables }],
])('books by %s with %j and %j', (way, bookingConfig, venue) => {
  expect(bookingWayOfPage({ ...venue, config: { bookingConfig } })).toBe(way);
});
