import type { BookingConfig } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import type { BookingSubmission } from '../new-booking';
import { isBookedAsBefore } from './booked-as-before';

const bookingTables = { items: [{ id: 'table' }], nextToken: null };
const evening = { open: 18, close: 23 };
const openHours = { friday: evening, saturday: evening };
const taking = (type: BookingConfig['type'], config?: BookingConfig): Entity => ({
  bookingTables,
  openHours,
  config: { bookingConfig: { type, bookingDurationMins: 90, ...config } },
});

const fridayAtEight = { day: '2026-06-05', dateTime: '2026-06-05T20:00', people: 4 } as BookingSubmission;

afterEach(() => vi.useRealTimers());

describe.each(['BOOKING', 'ENQUIRY'] as const)(
  'a form for Friday at eight, for four, at a venue of type %s',
  (type) => {
    it.each<[string, boolean, Entity]>([
      ['nothing', true, {}],
      ["Saturday's hours", true, { openHours: { friday: evening } }],
      ["Friday's mood", true, { openHours: { friday: { ...evening, vibe: 'LIVELY' } } }],
      ['when Friday begins', true, { openHours: { friday: { open: 20, close: 23 } } }],
      ['that Friday begins at nine', false, { openHours: { friday: { open: 21, close: 23 } } }],
      ['that it is closed', false, { openHours: { friday: { ...evening, closed: true } } }],
      ['who confirms', true, taking(type, { canAutoBook: true })],
      ['that it takes calls', false, taking('PHONE')],
      ['who takes requests for it', type === 'BOOKING', taking(type, { bookingProvider: 'OPENTABLE' })],
      ['the other form', false, taking(type === 'BOOKING' ? 'ENQUIRY' : 'BOOKING')],
      ['to four at most', true, { maxBookingLimit: 4 }],
      ['to three at most', false, { maxBookingLimit: 3 }],
      ['to five at least', type === 'ENQUIRY', { minBookingLimit: 5 }],
    ])('which has changed %s, can be sent: %s', (_, isSent, changes) => {
      vi.setSystemTime('2026-06-01T12:00');
      expect(isBookedAsBefore(taking(type), { ...taking(type), ...changes }, fridayAtEight)).toBe(isSent);
    });
  },
);

it('the clock alone takes no time away: a request for the hour that has begun meanwhile is sent', () => {
  vi.setSystemTime('2026-06-05T19:01');
  expect(
    isBookedAsBefore(taking('ENQUIRY'), taking('ENQUIRY'), { ...fridayAtEight, dateTime: '2026-06-05T19:45' }),
  ).toBe(true);
});
