/*
 * Checks which hours, states and next opening times the pipes give for a venue, and how a single
 * hour is written in short. The cases that depend on the time build a week of hours, set the fake
 * system clock, and only then call `transform`, which takes no time as an argument. Hours are
 * decimal numbers, and a closing hour below the opening hour belongs to the next day. That is why
 * many cases vary the day before the one being tested.
 */
import { TestBed } from '@angular/core/testing';
import type { DayHours, OpenHours } from 'app/api/models/opening-hours';
import { setTexts, speak } from 'app/core/language/texts';
import { weekdays } from 'app/core/utils/helpers/weekday';
import af from 'assets/i18n/af.json';
import { IsOpenPipe } from './is-open.pipe';
import { OpenHoursTodayPipe } from './open-hours-today.pipe';
import { TimeIntToStringPipe } from './time-int-to-string.pipe';

/**
 * A day in shorthand: 17.5 stands for 17:30, and null for a day whose hours are unknown.
 */
type Day = [open: number, close: number] | 'closed' | 'all day' | null;

/**
 * The words give a record without `open` and `close`, so only the flags can decide the result.
 * Null passes through `hours &&` unchanged.
 */
function day(hours: Day): DayHours | null {
  if (Array.isArray(hours)) return { open: hours[0], close: hours[1], closed: false, fullDay: false };
  return hours && { closed: hours === 'closed', fullDay: hours === 'all day' };
}

/**
 * Gives each weekday the same hours, except those in `others`. The test is `name in others`, not
 * `??`, so that a null there makes the day unknown instead of falling back to `hours`.
 */
function week(hours: Day, others: Partial<Record<keyof OpenHours, Day>> = {}): OpenHours {
  return Object.fromEntries(weekdays.map((name) => [name, day(name in others ? others[name]! : hours)]));
}

const closedToday = 'Closed Today';
const allDay = 'Open All Day';
/**
 * Expected if every day is closed, and also if the venue has no opening hours at all.
 */
const closedForNow = 'Temporarily closed';

describe('opening hours', () => {
  let isOpen: IsOpenPipe;
  let today: OpenHoursTodayPipe;

  beforeEach(() => {
    vi.useFakeTimers();
    TestBed.configureTestingModule({ providers: [IsOpenPipe, OpenHoursTodayPipe] });
    isOpen = TestBed.inject(IsOpenPipe);
    today = TestBed.inject(OpenHoursTodayPipe);
  });

  afterEach(() => {
    vi.useRealTimers();
    // Restores TZ, which the time zone cases change, so that later cases don't run in another
    // zone.
    vi.unstubAllEnvs();
  });

  // The 1st of March 2026 is a Sunday.
  const setTime = (weekday: number, time: string) => vi.setSystemTime(new Date(`2026-03-0${weekday + 1}T${time}`));
  // Counted from Sunday as 0, so `setTime` turns it into 2026-03-03, and the hours of last night
  // are Monday's.
  const tuesday = 2;

  const dayShift = week([9, 17]);
  // Has hours as well as the closed flag. `hoursOf` looks at the flag first, so the hours must not
  // show.
  const closedShift = { open: 9, close: 17, closed: true };
  const nightShift = week([18, 2]);
  // Monday's hours become 1080 to 1560 minutes, as 2:00 is 120 + 1440. At 01:00 on Tuesday, 60 +
  // 1440 = 1500 is still below 1560, so the venue is open on a day marked as closed.
  const closedAfterNight = week('closed', { monday: [18, 2] });

  // The columns are the case, the hours, the time on Tuesday, whether the venue is open, and the
  // text. Both limits are exclusive: at exactly 9:00 the venue is still closed, and at 17:00 it is
  // closed again. A 0 counts as 24, so [0, 5] runs from 1440 to 1740 minutes and covers the early
  // morning of the next day, while [0, 0] has no length and gives no text.
  it.each<[string, OpenHours | null | undefined, string, boolean, string | null]>([
    ['before opening', dayShift, '07:00', false, 'until 9:00 am'],
    ['at the moment of opening', dayShift, '09:00', false, 'until 9:00 am'],
    ['just after opening', dayShift, '09:00:00.001', true, 'until 5:00 pm'],
    ['in the last minute before closing', dayShift, '16:59:59', true, 'until 5:00 pm'],
    ['at closing', dayShift, '17:00', false, 'until 9:00 am'],

    ['at night, before closing at 2:00', nightShift, '01:00', true, 'until 2:00 am'],
    ['at night, after closing at 2:00', nightShift, '02:00', false, 'until 6:00 pm'],
    ['in the evening, before closing at 2:00', nightShift, '20:00', true, 'until 2:00 am'],

    ['at night, before a day with day hours', week([9, 17], { monday: [18, 2] }), '01:00', true, 'until 2:00 am'],
    ['at night, after a day with day hours', week([18, 2], { monday: [9, 17] }), '01:00', false, 'until 6:00 pm'],
    ['at night, before a closed day', closedAfterNight, '01:00', true, 'until 2:00 am'],
    ['on a closed day', closedAfterNight, '05:00', false, closedToday],
    ['on a closed day whose record has hours', { ...dayShift, tuesday: closedShift }, '12:00', false, closedToday],

    ['on a 24-hour day after a day with day hours', week('all day', { monday: [9, 17] }), '05:00', true, allDay],
    ['on a 24-hour day after a day with night hours', week('all day', { monday: [18, 2] }), '10:00', true, allDay],
    ['at night, before a 24-hour day', week('all day', { monday: [18, 2] }), '01:00', true, allDay],
    ['before opening, after a 24-hour day', week([9, 17], { monday: 'all day' }), '05:00', false, 'until 9:00 am'],
    ['24-hour day with hours', { ...dayShift, tuesday: { ...dayShift.tuesday, fullDay: true } }, '20:00', true, allDay],

    ['just before closing at midnight', week([12, 0]), '23:59', true, 'until 12:00 am'],
    ['after opening at midnight', week([0, 5]), '02:00', true, 'until 5:00 am'],
    ['if opening and closing time are midnight', week([0, 0]), '12:00', false, null],
    ['before opening at half past', week([17.5, 23.75]), '17:29', false, 'until 5:30 pm'],
    ['after opening at half past', week([17.5, 23.75]), '17:31', true, 'until 11:45 pm'],

    ['if the hours of the day before are unknown', week([9, 17], { monday: null }), '12:00', true, 'until 5:00 pm'],
    ['if the hours of today are unknown', week([9, 17], { tuesday: null }), '12:00', false, null],
    ['if all days are closed', week('closed'), '12:00', false, closedForNow],
    ['without opening hours', null, '12:00', false, closedForNow],
  ])('tells whether the venue is open, and until when: %s', (_, openHours, time, open, text) => {
    setTime(tuesday, time);
    // Several rows share objects such as `dayShift`. The copy shows whether a pipe has changed its
    // input, which would also alter the rows after it.
    const before = structuredClone(openHours);
    expect([isOpen.transform({ openHours }), today.transform({ openHours }, true)]).toEqual([open, text]);
    expect(openHours).toEqual(before);
  });

  // Day 5 is Friday. The text names the weekday if the opening is at least 24 hours ahead. From
  // Friday 22:00, Monday 9:00 is 540 + 3 × 1440 = 4860 minutes after Friday's midnight, beyond the
  // limit of 1320 + 1440 = 2760; Saturday 9:00 is 1980, so it needs no weekday. Monday's opening
  // hour 0 is the midnight at its end, 5760 minutes, which is four days ahead and therefore a
  // Tuesday.
  it.each<[string, OpenHours, number, string, string | null, string | null]>([
    ['tomorrow', dayShift, 5, '22:00', 'until 9:00 am', 'until 9:00 am'],
    [
      'after a weekend',
      week([9, 17], { saturday: 'closed', sunday: 'closed' }),
      5,
      '22:00',
      'until Mon, 9:00 am',
      'until Mon 9am',
    ],
    [
      'at half past',
      week('closed', { friday: [9, 17], monday: [9.5, 17] }),
      5,
      '17:00',
      'until Mon, 9:30 am',
      'until Mon 9:30am',
    ],
    ['on a 24-hour day', week('all day', { friday: [9, 17] }), 5, '22:00', 'until 12:00 am', 'until 12:00 am'],
    [
      'on a 24-hour day after a weekend',
      week('closed', { friday: [9, 17], monday: 'all day' }),
      5,
      '22:00',
      'until Mon, 12:00 am',
      'until Mon 12am',
    ],
    [
      'at the midnight after Monday',
      week('closed', { friday: [9, 17], monday: [0, 4] }),
      5,
      '22:00',
      'until Tue, 12:00 am',
      'until Tue 12am',
    ],
    ['after an unknown day', week([9, 17], { saturday: null }), 5, '22:00', 'until Sun, 9:00 am', 'until Sun 9am'],
    ['today, the only open day', week('closed', { friday: [9, 17] }), 5, '08:00', 'until 9:00 am', 'until 9:00 am'],
    [
      'next week, the only open day',
      week('closed', { friday: [9, 17] }),
      5,
      '17:00',
      'until Fri, 9:00 am',
      'until Fri 9am',
    ],
    ['tomorrow, less than 24 hours ahead', week([17, 17.5]), 5, '17:30', 'until 5:00 pm', 'until 5:00 pm'],
  ])('writes the next opening time: %s', (_, openHours, weekday, time, text, onCard) => {
    setTime(weekday, time);
    // Asks for both short forms at the same moment. They differ only if a weekday is named: "Mon,
    // 9:30 am" and, on a card, "Mon 9:30am".
    expect([true, 'card' as const].map((short) => today.transform({ openHours }, short))).toEqual([text, onCard]);
  });

  // Without a weekday, last night's hours count while they still run; with one, that day's own
  // hours are written even at 01:00. The row for Sunday passes 0, which must not be taken for a
  // missing weekday.
  it.each([
    ['today', nightShift, '20:00', undefined, '6:00 pm - 2:00 am'],
    ['last night, before closing at 2:00', week([9, 17], { monday: [18, 2] }), '01:00', undefined, '6:00 pm - 2:00 am'],
    ['minutes', week([9.5, 12.5]), '10:00', undefined, '9:30 am - 12:30 pm'],
    ['noon and midnight', week([12, 0]), '10:00', undefined, '12:00 pm - 12:00 am'],
    ['Sunday', week([9, 17], { sunday: [10, 14] }), '12:00', 0, '10:00 am - 2:00 pm'],
    ['a given day, asked for at night', week([9, 17], { monday: [18, 2] }), '01:00', tuesday, '9:00 am - 5:00 pm'],
  ])('writes the opening hours: %s', (_, openHours, time, weekday, text) => {
    setTime(tuesday, time);
    expect(today.transform({ openHours }, false, weekday)).toBe(text);
  });

  it('writes the next opening time in the language of the user', async () => {
    // Imported for its effect alone, and awaited so that it has run before the language changes.
    await import('app/core/language/af-dates');
    setTexts('af', af);
    speak('af');
    setTime(5, '22:00');
    const openHours = week([9, 17], { saturday: 'closed', sunday: 'closed' });
    expect([true, 'card' as const].map((short) => today.transform({ openHours }, short))).toEqual([
      'tot Ma, 9:00 vm',
      'tot Ma 9vm',
    ]);
    // Nothing in `afterEach` resets the language, and the cases below expect English texts.
    speak('en');
  });

  it('is open early on a Sunday if Saturday’s night hours still run', () => {
    // Sunday is day 0, so the day before has to wrap round to 6. Saturday's closing time is 240 +
    // 1440 = 1680 minutes, and 01:00 on Sunday counts as 1500.
    setTime(0, '01:00');
    expect(isOpen.transform({ openHours: week('closed', { saturday: [20, 4] }) })).toBe(true);
  });

  const newYork = { lat: 40.73, lon: -73.99 };
  // With a single open night, the clock of the wrong zone can give another answer: 16:59 in New
  // York is 23:59 in Johannesburg, when these hours would already be running.
  const oneNight = week('closed', { tuesday: [17, 2] });

  // In New York it is seven hours earlier than in Cape Town.
  it.each([
    [
      'venue: afternoon, phone: night',
      'Africa/Johannesburg',
      newYork,
      '2026-03-03T16:59-05:00',
      false,
      'until 5:00 pm',
    ],
    ['venue: evening, phone: night', 'Africa/Johannesburg', newYork, '2026-03-03T18:30-05:00', true, 'until 2:00 am'],
    ['venue: night, phone: morning', 'Africa/Johannesburg', newYork, '2026-03-04T01:30-05:00', true, 'until 2:00 am'],
    ['phone set to an old time zone', 'Europe/London', newYork, '2026-03-03T18:30-05:00', true, 'until 2:00 am'],
    ['location unknown, so as on the phone', 'Europe/London', null, '2026-03-03T18:30Z', true, 'until 2:00 am'],
  ])('uses the venue’s time zone (%s)', (_, phone, location, moment, open, text) => {
    // Node takes the zone for local dates from TZ, so this plays the part of the phone's setting.
    // The moments in the table carry their own offset and stay the same instant in any zone.
    vi.stubEnv('TZ', phone);
    vi.setSystemTime(new Date(moment));
    const venue = { openHours: oneNight, location };
    expect([isOpen.transform(venue), today.transform(venue, true)]).toEqual([open, text]);
  });

  it('is closed without a venue', () => expect(isOpen.transform(undefined)).toBe(false));
});

// Null and undefined come back as they are, and `toBe` tells them apart. Both 0 and 24 end up as
// hour 0, written as 12, but with minutes that hour is written as 00: 0.5 is 30 minutes, hence
// "00:30am".
it.each([
  [null, null],
  [undefined, undefined],
  [0, '12am'],
  [0.5, '00:30am'],
  [9, '9am'],
  [9.75, '9:45am'],
  [12, '12pm'],
  [12.5, '12:30pm'],
  [17.1, '5:06pm'],
  [23, '11pm'],
  [24, '12am'],
  [1 + 40 / 60, '1:40am'],
])('writes the hour %s as %s', (hour, text) => expect(new TimeIntToStringPipe().transform(hour)).toBe(text));
