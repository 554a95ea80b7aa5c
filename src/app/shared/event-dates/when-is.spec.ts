import { EventType, RepeatFrequency } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence, RepeatEvent } from 'app/api/models/event';
import { clockAt } from 'app/core/utils/helpers/place-clock';
import { type ChosenDate, type When, isGone, whenIs } from './when-is';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

const location = { lat: -33.92, lon: 18.42 }; // Cape Town, whose clocks never change
const inCapeTown = (time: string) => Date.parse(`${time}+02:00`);

const weekly: AnyEvent = {
  type: EventType.REPEAT,
  location,
  daysOfWeek: [5],
  startTime: '20:00',
  endTime: '22:00',
};
const evening = { startTime: '18:00', endTime: '19:00' };
const night = { startTime: '22:00', endTime: '02:00' };
const listed = (...items: Occurence[]): RepeatEvent => ({ occurences: { items, nextToken: null } });
const record = (id: string, start: string, end?: string): Occurence => ({
  id,
  startDate: new Date(inCapeTown(start)).toISOString(),
  endDate: end && new Date(inCapeTown(end)).toISOString(),
});

/** "2026-05-22 20:00 - 22:00", with "changed" where the event has left the day. */
function text(when: When | null): string | null {
  if (!when) return null;
  const [start, end] = [when.start, when.end].map((time) => time && clockAt(when.place, time).format('HH:mm'));
  return `${when.day} ${end ? `${start} - ${end}` : start}${when.hasChanged ? ' changed' : ''}`;
}

describe.each(['Africa/Johannesburg', 'America/New_York', 'Australia/Sydney'])('on a phone in %s', (zone) => {
  // 20 May 2026 is a Wednesday, 11 March 2023 a Saturday.
  it.each<[now: string, event: RepeatEvent, next: string | null]>([
    ['2023-03-11T23:30', { daysOfWeek: [8], ...evening }, '2023-03-13 18:00 - 19:00'],
    ['2023-03-11T23:30', { daysOfWeek: null, ...evening }, '2023-03-13 18:00 - 19:00'],
    ['2023-03-07T10:00', { daysOfWeek: [9], ...evening }, '2023-03-10 18:00 - 19:00'],
    ['2023-03-08T18:30', { daysOfWeek: [3], ...evening }, '2023-03-08 18:00 - 19:00'],
    ['2023-03-08T19:30', { daysOfWeek: [3], ...evening }, '2023-03-15 18:00 - 19:00'],
    ['2023-03-08T10:00', { daysOfWeek: [2, 4], ...evening }, '2023-03-09 18:00 - 19:00'],
    ['2023-03-31T23:30', { daysOfWeek: [7], ...evening }, '2023-04-01 18:00 - 19:00'],
    ['2023-03-08T10:00', { daysOfWeek: [], ...evening }, '2023-03-08 18:00 - 19:00'],
    ['2023-03-11T23:30', { daysOfWeek: [5, 6], ...night }, '2023-03-11 22:00 - 02:00'],
    ['2023-03-12T00:30', { daysOfWeek: [5, 6], ...night }, '2023-03-11 22:00 - 02:00'],
    ['2023-03-12T02:00', { daysOfWeek: [5, 6], ...night }, '2023-03-17 22:00 - 02:00'],
    ['2023-03-12T05:30', { daysOfWeek: [6], startTime: '22:00', endTime: null }, '2023-03-11 22:00'],
    ['2023-03-12T06:30', { daysOfWeek: [6], startTime: '22:00', endTime: null }, '2023-03-18 22:00'],
    ['2023-03-11T10:00', { daysOfWeek: [-1, 8], ...evening }, '2023-03-13 18:00 - 19:00'],
    ['2026-05-21T10:00', listed(record('moved', '2026-05-22T17:00', '2026-05-22T19:00')), '2026-05-22 17:00 - 19:00'],
    ['2026-05-22T19:30', listed(record('moved', '2026-05-22T17:00', '2026-05-22T19:00')), '2026-05-29 20:00 - 22:00'],
    [
      '2026-05-20T10:00',
      {
        ...listed(record('c', '2026-06-20T18:00'), record('a', '2026-05-01T18:00'), record('b', '2026-06-12T18:00')),
        daysOfWeek: [-1],
      },
      '2026-06-12 18:00',
    ],
    ['2026-05-20T10:00', { daysOfWeek: [-1] }, null],
  ])('at %s, %j is next on %s', (now, event, next) => {
    vi.stubEnv('TZ', zone);
    vi.setSystemTime(inCapeTown(now));
    expect(text(whenIs({ ...weekly, ...event }))).toBe(next);
  });

  const late = listed(record('moved', '2026-05-23T00:15', '2026-05-23T02:00'));
  const nightly = { daysOfWeek: [7], startTime: '00:15', endTime: '02:00' };
  const early = { daysOfWeek: [7], startTime: '05:00', endTime: '06:00' };

  // 22 May 2026 is a Friday.
  it.each<{ what: string; event: RepeatEvent; next: string[] }>([
    {
      what: 'a Friday moved past midnight takes place once',
      event: late,
      next: ['2026-05-23 00:15 - 02:00', '2026-05-29 20:00 - 22:00'],
    },
    {
      what: 'the Saturday after it stays',
      event: { ...late, daysOfWeek: [5, 6] },
      next: ['2026-05-23 00:15 - 02:00', '2026-05-23 20:00 - 22:00'],
    },
    {
      what: 'a nightly show whose Saturday has a record loses none',
      event: { ...late, ...nightly },
      next: ['2026-05-22 00:15 - 02:00', '2026-05-23 00:15 - 02:00', '2026-05-24 00:15 - 02:00'],
    },
    {
      what: 'a daily run that begins later on Saturday loses none',
      event: { ...listed(record('moved', '2026-05-23T07:00', '2026-05-23T08:00')), ...early },
      next: ['2026-05-22 05:00 - 06:00', '2026-05-23 07:00 - 08:00', '2026-05-24 05:00 - 06:00'],
    },
  ])('$what', ({ event, next }) => {
    vi.stubEnv('TZ', zone);
    vi.setSystemTime(inCapeTown('2026-05-22T00:00'));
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
  const twice = listed(
    record('early', '2026-05-22T18:00', '2026-05-22T19:00'),
    record('late', '2026-05-22T21:00', '2026-05-22T22:00'),
  );
  const friday = { day: '2026-05-22', start: inCapeTown('2026-05-22T20:00') };

  it.each<{ who: string; event?: RepeatEvent; chosen: ChosenDate; text: string }>([
    { who: 'goes on a Friday', chosen: friday, text: '2026-05-22 20:00 - 22:00' },
    {
      who: 'added it by the clock of another place',
      chosen: { day: '2026-05-22', start: inCapeTown('2026-05-23T02:00') },
      text: '2026-05-22 20:00 - 22:00',
    },
    {
      who: 'goes on a Sunday, which has hours of its own',
      event: play,
      chosen: { start: inCapeTown('2026-05-24T15:00') },
      text: '2026-05-24 15:00 - 17:00',
    },
    { who: 'goes to an event that begins later now', event: night, chosen: friday, text: '2026-05-22 22:00 - 02:00' },
    {
      who: 'goes to an evening that was moved past midnight',
      event: late,
      chosen: { ...friday, occurenceId: 'moved' },
      text: '2026-05-23 00:15 - 02:00',
    },
    { who: 'joined that evening before it was moved', event: late, chosen: friday, text: '2026-05-23 00:15 - 02:00' },
    {
      who: 'goes on the Saturday after it',
      event: { ...late, daysOfWeek: [5, 6] },
      chosen: { day: '2026-05-23', start: inCapeTown('2026-05-23T20:00') },
      text: '2026-05-23 20:00 - 22:00',
    },
    {
      who: 'runs on the morning after one that begins later',
      event: { ...listed(record('moved', '2026-05-23T07:00', '2026-05-23T08:00')), ...early },
      chosen: { day: '2026-05-24', start: inCapeTown('2026-05-24T05:00') },
      text: '2026-05-24 05:00 - 06:00',
    },
    {
      who: 'goes to the later of two shows',
      event: twice,
      chosen: { start: inCapeTown('2026-05-22T21:00') },
      text: '2026-05-22 21:00 - 22:00',
    },
    {
      who: 'goes on a Friday that has got another hour since',
      event: listed(record('moved', '2026-05-22T17:00', '2026-05-22T19:00')),
      chosen: friday,
      text: '2026-05-22 17:00 - 19:00',
    },
    {
      who: 'has a ticket for an event that has left the Fridays',
      event: { daysOfWeek: [3] },
      chosen: { start: friday.start },
      text: '2026-05-22 20:00 changed',
    },
    {
      who: 'has chosen a date that is no longer among the various ones',
      event: { ...twice, daysOfWeek: [-1] },
      chosen: { start: inCapeTown('2026-05-29T18:00') },
      text: '2026-05-29 18:00 changed',
    },
    {
      who: 'was there on a date whose record has gone since',
      event: { ...twice, daysOfWeek: [-1] },
      chosen: { start: inCapeTown('2026-05-15T18:00') },
      text: '2026-05-15 18:00',
    },
  ])('who $who reads $text', ({ event, chosen, text: expected }) => {
    vi.stubEnv('TZ', zone);
    vi.setSystemTime(inCapeTown('2026-05-20T10:00'));
    expect(text(whenIs({ ...weekly, ...event }, chosen))).toBe(expected);
  });

  it('an online event goes by the phone’s clock', () => {
    vi.stubEnv('TZ', zone);
    vi.setSystemTime(inCapeTown('2026-05-20T10:00'));
    const when = whenIs({ ...weekly, isOnlineEvent: true });
    expect([when?.place, when?.start]).toEqual([null, new Date('2026-05-22T20:00')]);
  });

  it.each([
    ['2026-05-20T23:30', '2026-05-20T21:00', '2026-05-21T02:00', false],
    ['2026-05-21T02:00', '2026-05-20T21:00', '2026-05-21T02:00', true],
    ['2026-05-21T05:30', '2026-05-20T21:00', null, false],
    ['2026-05-21T06:30', '2026-05-20T21:00', null, true],
    ['2026-05-21T06:30', '2026-05-21T05:00', null, false],
    ['2026-05-21T05:30', '2026-05-21T00:30', null, false],
    ['2026-05-21T06:30', '2026-05-21T00:30', null, true],
    // No hours are known.
    ['2026-05-21T06:30', '2026-05-21T00:00', null, false],
    ['2026-05-22T06:30', '2026-05-21T00:00', null, true],
  ])('at %s, what began at %s and ends at %s is gone: %s', (now, start, end, gone) => {
    vi.stubEnv('TZ', zone);
    vi.setSystemTime(inCapeTown(now));
    const [startDate, endDate] = [start, end].map((time) => time && new Date(inCapeTown(time)).toISOString());
    expect(isGone(whenIs({ type: EventType.DEFAULT, startDate, endDate, entity: { location } })!)).toBe(gone);
  });
});

it('knows no date of an event whose record holds none that can be read, unless a ticket tells it', () => {
  expect(whenIs({ type: EventType.DEFAULT, startDate: 'soon' })).toBeNull();
  const start = new Date(inCapeTown('2026-05-20T21:00'));
  expect(whenIs({ type: EventType.DEFAULT, startDate: 'soon' }, { start })?.start).toEqual(start);
  const startDate = start.toISOString();
  expect(whenIs({ type: EventType.DEFAULT, startDate, endDate: 'late' })?.end).toBeNull();
});
