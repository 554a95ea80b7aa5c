/*
 * Checks in which order the parts of a venue's record decide how it takes bookings, and when a
 * booking is confirmed at once. Several rows pair the part that must win with one that must lose,
 * such as a partner with a bookingUrl, so reordering the checks in bookingWay fails a row.
 */
import type { BookingConfig } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { bookingWay, confirmsAtOnce } from './booking-way';

const bookingUrl = 'https://example.com/book';
/**
 * A table without a status counts as offered, an INACTIVE one does not. The inactive one must stay
 * first: slice(0, 1) below then leaves a list that isn't empty but offers nothing.
 */
const bookingTables = { items: [{ id: 'withdrawn', status: 'INACTIVE' as const }, { id: 'table' }], nextToken: null };
const withdrawn = { ...bookingTables, items: bookingTables.items.slice(0, 1) };

it.each<[string, string, BookingConfig, Entity]>([
  [
    'the page of a partner, even if the venue has a website for bookings',
    'partner',
    { bookingProvider: 'DESIGNMYNIGHT' },
    { bookingUrl },
  ],
  ['the website if the venue has one for bookings', 'website', { type: 'EMAIL' }, { bookingUrl }],
  ['email, even if the venue has tables', 'email', { type: 'EMAIL' }, { bookingTables }],
  ['phone, even if the venue has tables', 'phone', { type: 'PHONE' }, { bookingTables }],
  [
    'the table form if the venue has tables',
    'booking-system-modal',
    { type: 'BOOKING', bookingProvider: 'EMAIL' },
    { bookingTables },
  ],
  ['the plain form if all tables are withdrawn', 'booking', { type: 'BOOKING' }, { bookingTables: withdrawn }],
  ['the plain form if the venue has no tables', 'booking', { type: 'BOOKING' }, {}],
  ['the plain form for enquiries, even if the venue has tables', 'booking', { type: 'ENQUIRY' }, { bookingTables }],
])('books by %s', (_, way, bookingConfig, venue) => {
  expect(bookingWay({ ...venue, config: { bookingConfig } })).toBe(way);
});

it('no longer confirms bookings automatically once all tables were withdrawn', () => {
  const config = (type: BookingConfig['type']) => ({ bookingConfig: { type, canAutoBook: true } });
  // The ENQUIRY venue has no tables and still confirms, since tables matter only for the type
  // BOOKING.
  const venues = [
    { bookingTables, config: config('BOOKING') },
    { bookingTables: withdrawn, config: config('BOOKING') },
    { config: config('ENQUIRY') },
  ];
  expect(venues.map(confirmsAtOnce)).toEqual([true, false, true]);
});
