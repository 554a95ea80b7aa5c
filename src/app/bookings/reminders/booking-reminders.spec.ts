/*
 * Checks the moment and the wording of the reminder that bookingReminders returns for a single
 * booking. Each row of the table lays its own start and details over a shared confirmed booking,
 * and sets the phone's time zone through TZ. A row whose expected moment is null stands for a
 * booking that gets no reminder.
 */
import type { Bookings } from 'app/api/models/booking';
import { bookingReminders } from './booking-reminders';

const capeTown = { location: { lat: -33.92, lon: 18.42 } };
const booked = { id: 'b', entityTitle: 'Salt', status: 'ACTIVE', entity: capeTown } as const;
/**
 * Has no offset, so it is read in the row's time zone. In London it is 12:00 UTC: a booking at
 * 11:30 UTC on Wednesday is 47.5 hours later, which counts as one whole day and gets no reminder.
 */
const monday = '2026-03-02T12:00';

afterEach(() => vi.unstubAllEnvs());

it.each<[name: string, start: string, at: string | null, when?: string, details?: Bookings, zone?: string]>([
  [
    'reminds of an evening booking on the day before',
    '2026-03-07T19:30+02:00',
    '2026-03-06T11:00+02:00',
    'tomorrow at 7:30 pm',
  ],
  [
    'says "tonight" for a booking after midnight',
    '2026-03-07T00:30+02:00',
    '2026-03-06T11:00+02:00',
    'tonight at 12:30 am',
  ],
  [
    'also reminds if the venue was deleted',
    '2026-03-07T19:30+02:00',
    '2026-03-06T11:00+02:00',
    'tomorrow at 7:30 pm',
    { entity: null },
  ],
  [
    "uses the offset in the booking's start if the venue has no coordinates",
    '2026-03-07T19:30+02:00',
    '2026-03-06T11:00+02:00',
    'tomorrow at 7:30 pm',
    { entity: { id: 'salt' } },
  ],
  ["doesn't remind of a pending booking", '2026-03-07T19:30+02:00', null, '', { status: 'PENDING' }],
  ["doesn't remind of a declined booking", '2026-03-07T19:30+02:00', null, '', { status: 'INACTIVE' }],
  ["doesn't remind of a booking made less than two days ahead", '2026-03-04T11:30Z', null],
  [
    'waits until nine in the morning on a phone in another time zone',
    '2026-03-07T19:30+02:00',
    '2026-03-06T09:00-05:00',
    'tomorrow at 7:30 pm',
    {},
    'America/New_York',
  ],
])('%s', (_, start, at, when, details, zone = 'Europe/London') => {
  // Must come before monday is parsed, as its moment depends on the zone.
  vi.stubEnv('TZ', zone);
  const dateTimestamp = Date.parse(start);
  const times = { createdAt: Date.parse(monday), dateTime: start, dateTimestamp };
  const [reminder] = bookingReminders([{ ...booked, ...times, ...details }]);
  expect(reminder?.at).toEqual(at ? new Date(at) : undefined);
  expect(reminder?.body).toBe(at ? `Your Zelk booking at Salt is ${when}` : undefined);
});
