/*
 * Compares a venue's record from before and after a change, and checks whether a form filled in
 * earlier may still be sent. The same changes run against both kinds of form, because some of them
 * matter to only one. The clock is fixed in each test, since `isBookedAsBefore` reads the current
 * time itself.
 */
import type { BookingConfig } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import type { BookingSubmission } from '../new-booking';
import { isBookedAsBefore } from './booked-as-before';

const bookingTables = { items: [{ id: 'table' }], nextToken: null };
const evening = { open: 18, close: 23 };
const openHours = { friday: evening, saturday: evening };
/**
 * `config` is spread last, so a row can add to the booking settings or override them.
 */
const taking = (type: BookingConfig['type'], config?: BookingConfig): Entity => ({
  bookingTables,
  openHours,
  config: { bookingConfig: { type, bookingDurationMins: 90, ...config } },
});

const fridayAtEight = { day: '2026-06-05', dateTime: '2026-06-05T20:00', people: 4 } as BookingSubmission;

afterEach(() => vi.useRealTimers());

describe.each(['BOOKING', 'ENQUIRY'] as const)(
  'a form for four people on Friday at eight, at a venue of type %s',
  (type) => {
    // Each row names the change, says whether the form can still be sent, and gives the fields
    // that replace the venue's. Opening at eight still includes the chosen 20:00, but opening at
    // nine doesn't.
    it.each<[string, boolean, Entity]>([
      ['nothing', true, {}],
      ["Saturday's hours", true, { openHours: { friday: evening } }],
      ["Friday's atmosphere", true, { openHours: { friday: { ...evening, vibe: 'LIVELY' } } }],
      ["Friday's opening to eight", true, { openHours: { friday: { open: 20, close: 23 } } }],
      ["Friday's opening to nine", false, { openHours: { friday: { open: 21, close: 23 } } }],
      ['Friday to closed', false, { openHours: { friday: { ...evening, closed: true } } }],
      ['to automatic confirmation', true, taking(type, { canAutoBook: true })],
      ['to bookings by phone', false, taking('PHONE')],
      ['the provider for its requests', type === 'BOOKING', taking(type, { bookingProvider: 'OPENTABLE' })],
      ['to the other form', false, taking(type === 'BOOKING' ? 'ENQUIRY' : 'BOOKING')],
      ['its maximum to four people', true, { maxBookingLimit: 4 }],
      ['its maximum to three people', false, { maxBookingLimit: 3 }],
      ['its minimum to five people', type === 'ENQUIRY', { minBookingLimit: 5 }],
    ])('can be sent after the venue has changed %s: %s', (_, isSent, changes) => {
      vi.setSystemTime('2026-06-01T12:00');
      // The spread is shallow: a new `openHours` replaces the whole week, so a row that lists only
      // Friday removes Saturday.
      expect(isBookedAsBefore(taking(type), { ...taking(type), ...changes }, fridayAtEight)).toBe(isSent);
    });
  },
);

// Both records are equal, so 19:45 is possible at both or at neither. Either way the form passes,
// because a time that the old record no longer offers isn't blamed on the venue.
it('a request can still be sent if only time has passed since the form was filled in', () => {
  vi.setSystemTime('2026-06-05T19:01');
  expect(
    isBookedAsBefore(taking('ENQUIRY'), taking('ENQUIRY'), { ...fridayAtEight, dateTime: '2026-06-05T19:45' }),
  ).toBe(true);
});
