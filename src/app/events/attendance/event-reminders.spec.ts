/*
 * Checks which attendances lead to a reminder, when it fires and what it says, and which pending
 * reminders count as event reminders. Attendances are built as variations on a single event and a
 * weekly one, both at a place two hours ahead of UTC. The clock is fixed and the phone's time zone
 * is switched through TZ, so that the place's time and the phone's time can be told apart.
 */
import type { Event, RepeatEvent } from 'app/api/models/event';
import type { UserEvent } from 'app/api/models/user-event';
import { eventReminders, isEventReminder } from './event-reminders';

const entity = { title: 'The Blue Room', location: { lat: -33.92, lon: 18.42 } };
const jazz: Event = { id: 'jazz', type: 'DEFAULT', title: 'Jazz', startDate: '2026-05-29T20:30+02:00', entity };
/**
 * Day 3 is Wednesday, the weekday of both 27 May and 3 June 2026.
 */
const quiz: RepeatEvent = { id: 'quiz', type: 'REPEAT', title: 'Quiz', daysOfWeek: [3], startTime: '19:15', entity };

const createdAt = Date.parse('2026-05-20T12:00+02:00');
const toJazz: UserEvent = { id: 'ann#jazz', status: 'ACTIVE', createdAt, event: jazz };
/**
 * The day is part of the id as well as of eventDate, so two dates of the same quiz remain separate
 * attendances.
 */
const quizOn = (day: string, repeatEvent = quiz): UserEvent => {
  const eventDate = Date.parse(`${day}T19:15+02:00`);
  return { id: `ann#${day}-quiz`, status: 'ACTIVE', createdAt, eventDate, repeatEvent };
};

// Fakes Date alone; real timers keep running.
beforeEach(() => vi.useFakeTimers({ now: createdAt, toFake: ['Date'] }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

// The usual time is 11 o'clock at the event's place, plus the minutes of the start: 20:30 gives
// 11:30. That would be 05:30 in New York, where 09:00 is expected instead. The limit is inclusive:
// added on 26 May at 11:30, the event is exactly 48 hours before its reminder and keeps it; a
// minute later it gets none.
it.each<[what: string, userEvents: UserEvent[], times: string[], zone?: string]>([
  ['an event', [toJazz], ['2026-05-28T11:30+02:00']],
  ['an event while the phone is in New York', [toJazz], ['2026-05-28T09:00-04:00'], 'America/New_York'],
  ['an event while the phone is in Sydney', [toJazz], ['2026-05-28T19:30+10:00'], 'Australia/Sydney'],
  [
    'two dates of a weekly event',
    [quizOn('2026-05-27'), quizOn('2026-06-03')],
    ['2026-05-26T11:15+02:00', '2026-06-02T11:15+02:00'],
  ],
  ['a weekly event that has moved to another weekday', [quizOn('2026-05-27', { ...quiz, daysOfWeek: [4] })], []],
  ['a weekly event that was cancelled', [quizOn('2026-05-27', { ...quiz, status: 'DELETED' })], []],
  ['an open invitation', [{ ...toJazz, status: 'PENDING' }], []],
  [
    'an event added 48 hours before the reminder',
    [{ ...toJazz, createdAt: Date.parse('2026-05-26T11:30+02:00') }],
    ['2026-05-28T11:30+02:00'],
  ],
  [
    'an event added less than 48 hours before the reminder',
    [{ ...toJazz, createdAt: Date.parse('2026-05-26T11:31+02:00') }],
    [],
  ],
])('creates the right reminders for %s', (_, userEvents, times, zone = 'Africa/Johannesburg') => {
  // Must come before eventReminders, which works out the times in the zone set here.
  vi.stubEnv('TZ', zone);
  const reminders = eventReminders(userEvents);
  expect(reminders.map(({ at }) => at)).toEqual(times.map((time) => new Date(time)));
  // A shared id would make the set smaller than the list of times.
  expect(new Set(reminders.map(({ id }) => id)).size).toBe(times.length);
});

it("says what is on tomorrow, and opens the user's own event", () => {
  const [{ title, body, extra }] = eventReminders([toJazz]);
  expect([title, body]).toEqual(['Jazz', "Reminder: Your event 'Jazz' at The Blue Room is tomorrow."]);
  // The route holds the attendance's id, not the event's. A partial match, as extra also carries
  // the time.
  expect(extra).toMatchObject({ type: 'event', route: ['my-event', 'ann#jazz'] });
});

it.each(['Africa/Johannesburg', 'America/New_York', 'Australia/Sydney'])(
  'says "tonight" for an event after midnight, on a phone in %s',
  (zone) => {
    vi.stubEnv('TZ', zone);
    // Cuts the body down to the words after its last " is ". A missing end stays undefined instead
    // of becoming a malformed date.
    const bodyAt = ([from, to]: string[]) => {
      const [startDate, endDate] = [from, to].map((time) => time && `2026-05-30T${time}+02:00`);
      const event = { ...jazz, startDate, endDate };
      return eventReminders([{ ...toJazz, event }])[0].body.replace(/.* is /, '');
    };
    // Midnight with an end at 04:00 is a real starting time, so it counts as the night before.
    const nights = [['00:00', '04:00'], ['00:30'], ['03:59']];
    const hours = ['12:00', '12:30', '3:59'].map((time) => `tonight at ${time} am.`);
    expect(nights.map(bodyAt)).toEqual(hours);
    // In the backend, an event without a time looks like one that begins at midnight.
    const days = [['05:00'], ['00:00'], ['00:00', '23:59']];
    expect(new Set(days.map(bodyAt))).toEqual(new Set(['tomorrow.']));
  },
);

// The old reminder has no type and is recognised by its route without params. A route can also be
// plain text: the first character of 'account' is not 'event', so it is rejected.
it.each([
  { what: 'a reminder of an earlier version', extra: { route: ['event', 'jazz', 'DEFAULT'] }, isOwn: true },
  {
    what: 'a reminder of an act',
    extra: { route: ['event', 'jazz', 'DEFAULT'], params: { feature: 'timeline' } },
    isOwn: false,
  },
  {
    what: 'a reminder of a planned day',
    extra: { route: ['user-saved-places'], params: { id: 'list' } },
    isOwn: false,
  },
  { what: 'a reminder of a booking', extra: { route: 'account' }, isOwn: false },
  { what: 'a reminder without a page', extra: null, isOwn: false },
])('counts $what as an event reminder: $isOwn', ({ extra, isOwn }) => {
  expect(isEventReminder({ id: 1, title: 'Jazz', body: '', extra })).toBe(isOwn);
});
