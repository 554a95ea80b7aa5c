/*
 * Checks `whenIs` and `isGone` for events in Cape Town while the phone is in another time zone,
 * where a mix-up of the two zones would show as a wrong day or hour. The tables give Cape Town
 * times: `inCapeTown` turns them into moments for the clock and the records, and `text` writes the
 * result as a clock at the event's place shows it. Given only an event, `whenIs` finds the next
 * date; given a chosen date as well, it finds that one again.
 */
import { EventType, RepeatFrequency } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence, RepeatEvent } from 'app/api/models/event';
import { clockAt } from 'app/core/utils/helpers/place-clock';
import { type ChosenDate, type When, isGone, whenIs } from './when-is';

// Both the clock and the `TZ` variable outlast a test unless they are restored, and would then
// affect the tests that follow.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

const location = { lat: -33.92, lon: 18.42 }; // Cape Town, which has no summer time
/**
 * The fixed offset makes the result independent of the phone's zone: 20:00 is 18:00 UTC in each of
 * them. It holds throughout the year only because the place has no summer time.
 */
const inCapeTown = (time: string) => Date.parse(`${time}+02:00`);

/**
 * The cases are spread over this event, so what they leave out stays as it is here: `{ daysOfWeek:
 * [3] }` means Wednesdays from 20:00 to 22:00.
 */
const weekly: AnyEvent = {
  type: EventType.REPEAT,
  location,
  daysOfWeek: [5],
  startTime: '20:00',
  endTime: '22:00',
};
const evening = { startTime: '18:00', endTime: '19:00' };
const night = { startTime: '22:00', endTime: '02:00' };
/**
 * Sets no weekdays, so the records add to the Fridays of `weekly`, or replace one of them. A case
 * that wants nothing but the records also sets `daysOfWeek` to -1.
 */
const listed = (...items: Occurence[]): RepeatEvent => ({ occurences: { items, nextToken: null } });
const record = (id: string, start: string, end?: string): Occurence => ({
  id,
  startDate: new Date(inCapeTown(start)).toISOString(),
  endDate: end && new Date(inCapeTown(end)).toISOString(),
});

/** Writes a date as "2026-05-22 20:00 - 22:00", followed by "changed" if the event no longer takes place that day. */
function text(when: When | null): string | null {
  if (!when) return null;
  // A missing end stays missing here, and the text then has only the start. The hours are worked
  // out from the moments, but the day is taken from `when.day`, so a disagreement between the two
  // fails the test.
  const [start, end] = [when.start, when.end].map((time) => time && clockAt(when.place, time).format('HH:mm'));
  return `${when.day} ${end ? `${start} - ${end}` : start}${when.hasChanged ? ' changed' : ''}`;
}

// The first zone has the same offset as Cape Town, the second is behind it and the third ahead. At
// 23:30 on 11 March in Cape Town, it is 16:30 in New York, but already 8:30 on the 12th in Sydney.
describe.each(['Africa/Johannesburg', 'America/New_York', 'Australia/Sydney'])('whenIs on a phone in %s', (zone) => {
  // 20 May 2026 is a Wednesday, 11 March 2023 a Saturday.
  it.each<[now: string, what: string, event: RepeatEvent, next: string | null]>([
    ['2023-03-11T23:30', 'on weekdays', { daysOfWeek: [8], ...evening }, '2023-03-13 18:00 - 19:00'],
    ['2023-03-11T23:30', 'on unknown days', { daysOfWeek: null, ...evening }, '2023-03-13 18:00 - 19:00'],
    ['2023-03-07T10:00', 'at weekends', { daysOfWeek: [9], ...evening }, '2023-03-10 18:00 - 19:00'],
    ['2023-03-08T18:30', 'that is still on', { daysOfWeek: [3], ...evening }, '2023-03-08 18:00 - 19:00'],
    ['2023-03-08T19:30', 'that is over for today', { daysOfWeek: [3], ...evening }, '2023-03-15 18:00 - 19:00'],
    ['2023-03-08T10:00', 'on Tuesdays and Thursdays', { daysOfWeek: [2, 4], ...evening }, '2023-03-09 18:00 - 19:00'],
    ['2023-03-31T23:30', 'on every day', { daysOfWeek: [7], ...evening }, '2023-04-01 18:00 - 19:00'],
    ['2023-03-08T10:00', 'with an empty list of days', { daysOfWeek: [], ...evening }, '2023-03-08 18:00 - 19:00'],
    ['2023-03-11T23:30', 'on Friday and Saturday nights', { daysOfWeek: [5, 6], ...night }, '2023-03-11 22:00 - 02:00'],
    ['2023-03-12T00:30', 'on Friday and Saturday nights', { daysOfWeek: [5, 6], ...night }, '2023-03-11 22:00 - 02:00'],
    ['2023-03-12T02:00', 'on Friday and Saturday nights', { daysOfWeek: [5, 6], ...night }, '2023-03-17 22:00 - 02:00'],
    [
      '2023-03-12T05:30',
      'on Saturdays without an end',
      { daysOfWeek: [6], startTime: '22:00', endTime: null },
      '2023-03-11 22:00',
    ],
    [
      '2023-03-12T06:30',
      'on Saturdays without an end',
      { daysOfWeek: [6], startTime: '22:00', endTime: null },
      '2023-03-18 22:00',
    ],
    [
      '2023-03-11T10:00',
      'on weekdays and various dates',
      { daysOfWeek: [-1, 8], ...evening },
      '2023-03-13 18:00 - 19:00',
    ],
    [
      '2026-05-21T10:00',
      'moved to an earlier hour',
      listed(record('moved', '2026-05-22T17:00', '2026-05-22T19:00')),
      '2026-05-22 17:00 - 19:00',
    ],
    [
      '2026-05-22T19:30',
      'moved to an earlier hour',
      listed(record('moved', '2026-05-22T17:00', '2026-05-22T19:00')),
      '2026-05-29 20:00 - 22:00',
    ],
    [
      '2026-05-20T10:00',
      'on various dates',
      {
        ...listed(record('c', '2026-06-20T18:00'), record('a', '2026-05-01T18:00'), record('b', '2026-06-12T18:00')),
        daysOfWeek: [-1],
      },
      '2026-06-12 18:00',
    ],
    ['2026-05-20T10:00', 'without known dates', { daysOfWeek: [-1] }, null],
  ])('at %s, finds the next date of an event %s', (now, _, event, next) => {
    vi.stubEnv('TZ', zone);
    vi.setSystemTime(inCapeTown(now));
    // A record takes the place of the weekly date: once the show moved to 17:00 is over, the next
    // is on the 29th, not at 20:00 the same evening. An event without an end stays until the
    // morning, so Saturday's is still found at 5:30 on Sunday, but no longer at 6:30.
    expect(text(whenIs({ ...weekly, ...event }))).toBe(next);
  });

  // This record begins on a Saturday but stands for Friday evening, so that Friday must not be
  // listed again at 20:00. If the event also takes place on Saturdays, the one at 20:00 on the
  // 23rd remains.
  const late = listed(record('moved', '2026-05-23T00:15', '2026-05-23T02:00'));
  // Here 0:15 is the regular hour, so the same record stands for the night of the 23rd itself and
  // must not remove the 22nd.
  const nightly = { daysOfWeek: [7], startTime: '00:15', endTime: '02:00' };
  // Begins before six in the morning, while its record begins at seven. The days before and after
  // must both remain.
  const early = { daysOfWeek: [7], startTime: '05:00', endTime: '06:00' };

  // 22 May 2026 is a Friday.
  it.each<{ what: string; event: RepeatEvent; next: string[] }>([
    {
      what: 'lists an evening moved to 0:15 once',
      event: late,
      next: ['2026-05-23 00:15 - 02:00', '2026-05-29 20:00 - 22:00'],
    },
    {
      what: 'keeps the day after a moved evening',
      event: { ...late, daysOfWeek: [5, 6] },
      next: ['2026-05-23 00:15 - 02:00', '2026-05-23 20:00 - 22:00'],
    },
    {
      what: 'keeps all nights if one has a record',
      event: { ...late, ...nightly },
      next: ['2026-05-22 00:15 - 02:00', '2026-05-23 00:15 - 02:00', '2026-05-24 00:15 - 02:00'],
    },
    {
      what: 'keeps all days if one begins later',
      event: { ...listed(record('moved', '2026-05-23T07:00', '2026-05-23T08:00')), ...early },
      next: ['2026-05-22 05:00 - 06:00', '2026-05-23 07:00 - 08:00', '2026-05-24 05:00 - 06:00'],
    },
  ])('$what', ({ event, next }) => {
    vi.stubEnv('TZ', zone);
    vi.setSystemTime(inCapeTown('2026-05-22T00:00'));
    // Walks through the dates by moving the clock to the end of each one found, at which point it
    // is over. This needs dates with an end; `next` only sets how many to look for.
    const found = next.map(() => {
      const when = whenIs({ ...weekly, ...event });
      vi.setSystemTime(when!.end!);
      return text(when);
    });
    expect(found).toEqual(next);
  });

  const play: RepeatEvent = {
    daysOfWeek: [5, 0],
    occurencesRules: [
      { typeOfRepeat: RepeatFrequency.WEEKLY, daysOfWeek: [5], startTime: '20:00', endTime: '22:00' },
      { typeOfRepeat: RepeatFrequency.WEEKLY, daysOfWeek: [0], startTime: '15:00', endTime: '17:00' },
    ],
  };
  // Two shows on one day: the day alone can't tell them apart, so the start has to.
  const twice = listed(
    record('early', '2026-05-22T18:00', '2026-05-22T19:00'),
    record('late', '2026-05-22T21:00', '2026-05-22T22:00'),
  );
  // The choice as it was made, at the usual hour. Cases that change the event keep this start, to
  // show that the date is found again at its new hours.
  const friday = { day: '2026-05-22', start: inCapeTown('2026-05-22T20:00') };

  // The day outweighs the start: with the 22nd chosen, a start at 2:00 on the 23rd still leads to
  // Friday at 20:00. A date that the event no longer has keeps the chosen start and has no end.
  it.each<{ who: string; event?: RepeatEvent; chosen: ChosenDate; text: string }>([
    { who: 'chose a Friday', chosen: friday, text: '2026-05-22 20:00 - 22:00' },
    {
      who: 'chose a Friday in another time zone',
      chosen: { day: '2026-05-22', start: inCapeTown('2026-05-23T02:00') },
      text: '2026-05-22 20:00 - 22:00',
    },
    {
      who: 'chose a Sunday that has its own hours',
      event: play,
      chosen: { start: inCapeTown('2026-05-24T15:00') },
      text: '2026-05-24 15:00 - 17:00',
    },
    { who: 'chose an event that now begins later', event: night, chosen: friday, text: '2026-05-22 22:00 - 02:00' },
    {
      who: 'chose an evening now moved to 0:15',
      event: late,
      chosen: { ...friday, occurenceId: 'moved' },
      text: '2026-05-23 00:15 - 02:00',
    },
    { who: 'chose an evening before it was moved', event: late, chosen: friday, text: '2026-05-23 00:15 - 02:00' },
    {
      who: 'chose the day after a moved evening',
      event: { ...late, daysOfWeek: [5, 6] },
      chosen: { day: '2026-05-23', start: inCapeTown('2026-05-23T20:00') },
      text: '2026-05-23 20:00 - 22:00',
    },
    {
      who: 'chose the day after a delayed morning',
      event: { ...listed(record('moved', '2026-05-23T07:00', '2026-05-23T08:00')), ...early },
      chosen: { day: '2026-05-24', start: inCapeTown('2026-05-24T05:00') },
      text: '2026-05-24 05:00 - 06:00',
    },
    {
      who: 'chose the later of two shows on one day',
      event: twice,
      chosen: { start: inCapeTown('2026-05-22T21:00') },
      text: '2026-05-22 21:00 - 22:00',
    },
    {
      who: 'chose a Friday whose hours have changed',
      event: listed(record('moved', '2026-05-22T17:00', '2026-05-22T19:00')),
      chosen: friday,
      text: '2026-05-22 17:00 - 19:00',
    },
    {
      who: 'has a ticket for a cancelled weekday',
      event: { daysOfWeek: [3] },
      chosen: { start: friday.start },
      text: '2026-05-22 20:00 changed',
    },
    {
      who: 'chose a date that was removed',
      event: { ...twice, daysOfWeek: [-1] },
      chosen: { start: inCapeTown('2026-05-29T18:00') },
      text: '2026-05-29 18:00 changed',
    },
    {
      who: 'attended a date whose record is deleted',
      event: { ...twice, daysOfWeek: [-1] },
      chosen: { start: inCapeTown('2026-05-15T18:00') },
      text: '2026-05-15 18:00',
    },
  ])('a user who $who sees $text', ({ event, chosen, text: expected }) => {
    vi.stubEnv('TZ', zone);
    // Decides which missing dates count as changed: the 22nd and the 29th lie ahead and are
    // marked, but the 15th is past and isn't.
    vi.setSystemTime(inCapeTown('2026-05-20T10:00'));
    expect(text(whenIs({ ...weekly, ...event }, chosen))).toBe(expected);
  });

  it('uses the phone’s time zone for an online event', () => {
    vi.stubEnv('TZ', zone);
    vi.setSystemTime(inCapeTown('2026-05-20T10:00'));
    // The event still has the location from `weekly`, so being online must outweigh it.
    const when = whenIs({ ...weekly, isOnlineEvent: true });
    // This date has no offset and is read in the phone's zone, so 20:00 is a different moment in
    // each run.
    expect([when?.place, when?.start]).toEqual([null, new Date('2026-05-22T20:00')]);
  });

  // Without an end, a start at 0:30 belongs to the night before and is gone at 6:30, whereas one
  // at 5:00 belongs to the new day and isn't.
  it.each([
    ['before its end', '2026-05-20T23:30', '2026-05-20T21:00', '2026-05-21T02:00', false],
    ['at its end', '2026-05-21T02:00', '2026-05-20T21:00', '2026-05-21T02:00', true],
    ['begun at 21:00 without an end, now 5:30', '2026-05-21T05:30', '2026-05-20T21:00', null, false],
    ['begun at 21:00 without an end, now 6:30', '2026-05-21T06:30', '2026-05-20T21:00', null, true],
    ['begun at 5:00 without an end, now 6:30', '2026-05-21T06:30', '2026-05-21T05:00', null, false],
    ['begun at 0:30 without an end, now 5:30', '2026-05-21T05:30', '2026-05-21T00:30', null, false],
    ['begun at 0:30 without an end, now 6:30', '2026-05-21T06:30', '2026-05-21T00:30', null, true],
    // Midnight as the start means that the hours are unknown.
    ['without hours, on the same day', '2026-05-21T06:30', '2026-05-21T00:00', null, false],
    ['without hours, on the next day', '2026-05-22T06:30', '2026-05-21T00:00', null, true],
  ])('tells whether an event is over: %s', (_, now, start, end, gone) => {
    vi.stubEnv('TZ', zone);
    vi.setSystemTime(inCapeTown(now));
    const [startDate, endDate] = [start, end].map((time) => time && new Date(inCapeTown(time)).toISOString());
    // The location is on `entity` here, not on the event itself as in `weekly`.
    expect(isGone(whenIs({ type: EventType.DEFAULT, startDate, endDate, entity: { location } })!)).toBe(gone);
  });
});

it('returns null for an event without a valid date, unless a ticket has one', () => {
  expect(whenIs({ type: EventType.DEFAULT, startDate: 'soon' })).toBeNull();
  const start = new Date(inCapeTown('2026-05-20T21:00'));
  // The ticket's start stands in for the invalid one. It is a `Date` here, while the cases above
  // pass milliseconds.
  expect(whenIs({ type: EventType.DEFAULT, startDate: 'soon' }, { start })?.start).toEqual(start);
  const startDate = start.toISOString();
  // An invalid end only counts as unknown; the event keeps its date.
  expect(whenIs({ type: EventType.DEFAULT, startDate, endDate: 'late' })?.end).toBeNull();
});
