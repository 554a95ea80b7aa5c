import type { Bookings } from 'app/api/models/booking';
import { bookingReminders } from './booking-reminders';

const capeTown = { location: { lat: -33.92, lon: 18.42 } };
const booked = { id: 'b', entityTitle: 'Salt', status: 'ACTIVE', entity: capeTown } as const;
const monday = '2026-03-02T12:00';

afterEach(() => vi.unstubAllEnvs());

it.each<[name: string, start: string, at: string | null, when?: string, details?: Bookings, zone?: string]>([
  ['in the evening', '2026-03-07T19:30+02:00', '2026-03-06T11:00+02:00', 'tomorrow at 7:30 pm'],
  ['after midnight', '2026-03-07T00:30+02:00', '2026-03-06T11:00+02:00', 'tonight at 12:30 am'],
  [
    'at a venue that is gone',
    '2026-03-07T19:30+02:00',
    '2026-03-06T11:00+02:00',
    'tomorrow at 7:30 pm',
    { entity: null },
  ],
  [
    'at a venue without coordinates',
    '2026-03-07T19:30+02:00',
    '2026-03-06T11:00+02:00',
    'tomorrow at 7:30 pm',
    { entity: { id: 'salt' } },
  ],
  ['that is still to be accepted', '2026-03-07T19:30+02:00', null, '', { status: 'PENDING' }],
  ['that was declined', '2026-03-07T19:30+02:00', null, '', { status: 'INACTIVE' }],
  ['made less than two days ahead', '2026-03-04T11:30Z', null],
  ['far away', '2026-03-07T19:30+02:00', '2026-03-06T09:00-05:00', 'tomorrow at 7:30 pm', {}, 'America/New_York'],
])('reminds of a table %s', (_, start, at, when, details, zone = 'Europe/London') => {
  vi.stubEnv('TZ', zone);
  const dateTimestamp = Date.parse(start);
  const times = { createdAt: Date.parse(monday), dateTime: start, dateTimestamp };
  const [reminder] = bookingReminders([{ ...booked, ...times, ...details }]);
  expect(reminder?.at).toEqual(at ? new Date(at) : undefined);
  expect(reminder?.body).toBe(at ? `Your Zelk booking at Salt is ${when}` : undefined);
});
