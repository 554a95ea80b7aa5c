import type { BookingConfig } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { bookingWayOfFollow, bookingWayOfPage } from './booking-way';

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

it.each<[string, BookingConfig, Entity]>([
  ['website', { type: 'BOOKING', bookingProvider: 'EMAIL' }, { bookingUrl }],
  ['email', { type: 'BOOKING', bookingProvider: 'EMAIL' }, { bookingUrl: '' }],
  ['booking-system-modal', { type: 'BOOKING', bookingProvider: 'DESIGNMYNIGHT' }, {}],
  ['booking', { type: 'PHONE' }, { bookingTables }],
])('books what the user follows by %s with %j and %j', (way, bookingConfig, venue) => {
  expect(bookingWayOfFollow({ ...venue, config: { bookingConfig } })).toBe(way);
});
