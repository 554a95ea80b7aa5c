/*
 * Follows a visitor's choices from a link into a booking form, through closing and reopening it,
 * up to sending the booking again. The first tests cover reading a link and turning its date into
 * the opening day, where times after midnight belong to the evening before. The later ones save
 * choices in one instance and read them in another, which works because both use the same key for
 * the venue. Most cases depend on the current date, so the clock is set before the form opens.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Params } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type WantedBooking, injectWantedBooking, nextTry, wantedBooking, wayBackToForm } from './wanted-booking';

/**
 * Counts from today, so that the dates in the links don't become past dates as time goes by.
 */
const inDays = (days: number) => dayjs().add(days, 'day').format('YYYY-MM-DD');

afterEach(() => vi.useRealTimers());

it.each([
  [
    'reads the party size, day and time of a link',
    { guests: '4', date: inDays(1), time: '19:30' },
    { people: 4, day: inDays(1), time: '19:30' },
  ],
  ['ignores a party below the minimum', { guests: '1' }, {}],
  ['ignores a party above the maximum', { guests: '7' }, {}],
  ['ignores values that are no number, date or time', { guests: 'many', date: 'soon', time: 'late' }, {}],
  ['ignores a day in the past, and its time', { date: inDays(-1), time: '19:30' }, {}],
  ['reads a time without a day', { time: '19:30' }, { time: '19:30' }],
  ['ignores an impossible time', { time: '24:00' }, {}],
  ['ignores an impossible date', { date: '2999-02-31' }, {}],
  ['returns no choices without link parameters', undefined, {}],
])('wantedBooking %s', (_, params, wanted) => {
  // The impossible date has the right pattern, but dayjs rolls 2999-02-31 over to 2999-03-03. The
  // text then differs from the link's, and the date is dropped.
  expect(wantedBooking(params, { minBookingLimit: 2, maxBookingLimit: 6 })).toEqual(wanted);
});

/**
 * Acts as a form that opens: `open` merges the link into saved choices, if there are any. Without
 * saved choices, `wanted` comes straight from the link.
 */
const open = (venue: Entity, params?: Params) => {
  const booking = TestBed.runInInjectionContext(() => injectWantedBooking(signal(venue), signal(params)));
  booking.open();
  return booking;
};

/**
 * Closing at 2 means 02:00 on the next day, so the night of Thursday reaches into Friday.
 */
const late = { open: 18, close: 2 };
const allDay = { fullDay: true };
const bar: Entity = { id: 'bar', openHours: { thursday: late, friday: late } };
const [thursday, friday] = ['2026-12-31', '2027-01-01'];
const [noon, afterMidnight] = [`${thursday}T12:00`, `${friday}T00:10`];

// A link's 00:30 on Friday is tested as minute (24 + 0) * 60 + 30 = 1470 of Thursday. If
// Thursday's last bookable time isn't before that, the day becomes Thursday. At 20:30 it is minute
// 2670, long after closing, so Friday stays. With Thursday closed, 00:30 would be taken for the
// night after Friday, so the time is removed.
it.each<[string, string, Entity, Params, WantedBooking]>([
  ['after midnight', noon, bar, { date: friday, time: '00:30' }, { day: thursday, time: '00:30' }],
  ['in the evening', noon, bar, { date: friday, time: '20:30' }, { day: friday, time: '20:30' }],
  [
    'after midnight if the venue was closed in the evening',
    noon,
    { ...bar, openHours: { friday: late } },
    { date: friday, time: '00:30' },
    { day: friday },
  ],
  [
    'after midnight if the venue is open all day',
    noon,
    { ...bar, openHours: { thursday: allDay, friday: allDay } },
    { date: friday, time: '00:30' },
    { day: friday, time: '00:30' },
  ],
  [
    'after midnight if an outside provider takes the bookings',
    noon,
    { ...bar, config: { bookingConfig: { bookingProvider: 'TOCK' } } },
    { date: friday, time: '00:30' },
    { day: friday, time: '00:30' },
  ],
  ['in the same night', afterMidnight, bar, { date: friday, time: '00:30' }, { day: thursday, time: '00:30' }],
  ['in the same night, without a date', afterMidnight, bar, { time: '00:30' }, { day: thursday, time: '00:30' }],
])('finds the day for the time of a link: %s', (_, now, venue, params, wanted) => {
  vi.setSystemTime(now);
  // `toEqual` treats a field that is undefined like a missing one, so a removed time matches `{
  // day: friday }`.
  expect(open(venue, params).wanted()).toEqual(wanted);
});

// The path carries the calendar date, Friday in both rows. Opening the form turns 00:30 back into
// Thursday's night, so the round trip ends at the opening day.
it.each([
  [`${friday}T20:30`, friday],
  [`${friday}T00:30`, thursday],
])('opens the form with the same choices after a sign-in at %s', (start, day) => {
  vi.setSystemTime(noon);
  const address = wayBackToForm(bar, { people: 4, start: new Date(start) }, { searched: 'true' });
  const [path, query] = address.split('?');
  const params = Object.fromEntries(new URLSearchParams(query));
  expect([path, params]).toEqual(['/place/bar', expect.objectContaining({ type: 'booking', searched: 'true' })]);
  expect(open(bar, params).wanted()).toEqual({ people: 4, day, time: start.slice(-5) });
});

// At 00:10 Thursday is already past by date, but its night still has bookable times, so the form
// is kept. At 01:50 none is left, and opening the form discards it.
it('keeps an unsent form after midnight, until the last time of the night has passed', () => {
  const form = { day: thursday, time: '01:30', notes: 'By the window' };
  vi.setSystemTime(noon);
  open(bar).save(form);
  vi.setSystemTime(afterMidnight);
  expect(open(bar).wanted()).toEqual(form);
  vi.setSystemTime(`${friday}T01:50`);
  expect(open(bar).wanted()).toEqual({});
});

const filledIn = { day: inDays(2), notes: 'By the window' };

// A link without a day, or with the saved day, is merged into the saved form. A link for another
// day replaces it, notes included, since they were meant for a different visit.
it.each<{ name: string; venue?: string; params?: Params; later?: number; wanted: WantedBooking }>([
  { name: 'reopens as it was', wanted: filledIn },
  {
    name: 'takes the party size from a link',
    params: { guests: '4', date: inDays(2) },
    wanted: { ...filledIn, people: 4 },
  },
  {
    name: 'takes the time from a link without a day',
    params: { time: '19:30' },
    wanted: { ...filledIn, time: '19:30' },
  },
  { name: 'is replaced by a link for another day', params: { date: inDays(1) }, wanted: { day: inDays(1) } },
  { name: 'is still there on its day', later: 2, wanted: filledIn },
  { name: 'is deleted once its day is over', later: 3, wanted: {} },
  { name: "isn't shown at another venue", venue: 'other', wanted: {} },
])('an unsent form $name', ({ venue = 'bar', params, later = 0, wanted }) => {
  open({ id: 'bar' }).save(filledIn);
  // The saved day was worked out before the clock moves. Two days later it is today and still
  // valid; after three it is past, and this venue has no opening hours that could prolong it.
  vi.setSystemTime(dayjs().add(later, 'day').toDate());
  const again = open({ id: venue }, params);
  expect(again.wanted()).toEqual(wanted);
  again.forget();
  // After `forget`, a new instance without a link starts empty.
  expect(open({ id: venue }).wanted()).toEqual({});
});

it.each<{ name: string; change: WantedBooking; isSame: boolean }>([
  { name: 'choosing the same time again', change: { time: '20:00' }, isSame: true },
  { name: 'choosing another time', change: { time: '20:15' }, isSame: false },
  { name: 'changing the notes', change: { notes: 'By the door' }, isSame: false },
])('the next try sends the same booking after $name: $isSame', ({ change, isSame }) => {
  // Unlike the outer helper, this one doesn't call `open`, so that the test decides when saved
  // choices are merged.
  const open = (id = 'bar') =>
    TestBed.runInInjectionContext(() => injectWantedBooking(signal({ id }), signal(undefined)));
  // Saves the wish with its id, as a form has to do before it sends. The next attempt can
  // recognize a retry by that id alone.
  const sendFrom = ({ wanted, save }: ReturnType<typeof open>) => {
    const next = nextTry(wanted(), { people: 2, day: inDays(2), time: wanted().time! });
    save(next.wish);
    return next;
  };
  open().save({ ...filledIn, time: '20:00' });
  const first = sendFrom(open());
  expect(first.isRetry).toBe(false);
  const again = open();
  // Reopening without a link changes nothing, so the id survives. Saving 20:00 again keeps it too,
  // while 20:15 or other notes drop it, and `nextTry` then creates a new one.
  again.open();
  again.save(change);
  const second = sendFrom(again);
  expect([second.isRetry, second.wish.id === first.wish.id]).toEqual([isSame, isSame]);

  // Choices are saved per venue, so the same time at another venue must not reuse the id.
  open('other').save({ time: '20:00' });
  expect(sendFrom(open('other')).wish.id).not.toBe(first.wish.id);
  // Removes what was saved for both venues, so that nothing is carried over into another test.
  for (const id of ['bar', 'other']) open(id).forget();
});
