/*
 * Feeds `venueBooking` a table of venues and booking configurations. Several rows offer more than
 * one way to book at once, because the order in which the ways are tried matters as much as the
 * ways themselves.
 */
import type { Entity } from 'app/api/models/entity';
import type { BookingConfig } from 'app/api/models/booking-config';
import { venueBooking } from './venue-booking';

const bookingUrl = 'https://example.com/book';
/**
 * One entry is enough: `venueBooking` looks at the number of `items`, not at the table itself.
 */
const bookingTables = { items: [{ id: 'table' }], nextToken: null };

/**
 * Each row holds a name, a venue, its booking configuration and the expected value. The first row
 * has a website too, so the partner has to win over it; the 'ENQUIRY' row with tables shows that
 * tables count for the type 'BOOKING' alone.
 */
const cases: [string, Entity, BookingConfig, object][] = [
  [
    'its partner, whatever else it has',
    { bookingUrl },
    { bookingProvider: 'DESIGNMYNIGHT', bookingProviderUsername: '42' },
    { way: 'partner', venueId: '42' },
  ],
  ['its own website before e-mail', { bookingUrl }, { type: 'EMAIL' }, { way: 'website', address: bookingUrl }],
  [
    'its address for bookings',
    { email: 'hello@example.com' },
    { type: 'EMAIL', bookingEmails: ['table@example.com'] },
    { way: 'email', to: 'table@example.com' },
  ],
  [
    'its general address',
    { email: 'hello@example.com' },
    { type: 'EMAIL', bookingEmails: [] },
    { way: 'email', to: 'hello@example.com' },
  ],
  [
    'its number for bookings',
    { phone: '2' },
    { type: 'PHONE', bookingPhoneNumber: '1' },
    { way: 'phone', number: '1' },
  ],
  ['its general number', { phone: '2', publisher: { phone: '3' } }, { type: 'PHONE' }, { way: 'phone', number: '2' }],
  ["its owner's number", { publisher: { phone: '3' } }, { type: 'PHONE' }, { way: 'phone', number: '3' }],
  [
    'a free table',
    { bookingTables },
    { type: 'BOOKING', bookingProvider: 'ZELK' },
    { way: 'modal', selector: 'booking-system-modal' },
  ],
  ['a request, without a table', {}, { type: 'BOOKING' }, { way: 'modal', selector: 'booking' }],
  ['a request, if it wants one', { bookingTables }, { type: 'ENQUIRY' }, { way: 'modal', selector: 'booking' }],
  [
    "an outside provider's form",
    {},
    { type: 'ENQUIRY', bookingProvider: 'OPENTABLE' },
    { way: 'modal', selector: 'booking', cssClass: 'large-overlay-modal' },
  ],
];

it.each(cases)('books a venue through %s', (_, venue, bookingConfig, expected) => {
  // `config` comes after the spread, so the row's configuration would replace one set in the
  // venue.
  expect(venueBooking({ ...venue, config: { bookingConfig } })).toEqual(expected);
});
