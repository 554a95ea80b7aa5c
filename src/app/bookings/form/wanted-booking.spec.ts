import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Params } from '@angular/router';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type WantedBooking, injectWantedBooking, nextTry, wantedBooking, wayBackToForm } from './wanted-booking';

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
  expect(wantedBooking(params, { minBookingLimit: 2, maxBookingLimit: 6 })).toEqual(wanted);
});

it('builds a path that opens the form with the same choices after a sign-in', () => {
  const chosen = { people: 4, day: inDays(1), time: '00:30' };
  const [path, query] = wayBackToForm({ id: 'bar' }, chosen, { searched: 'true' }).split('?');
  const params = Object.fromEntries(new URLSearchParams(query));
  expect([path, params]).toEqual(['/place/bar', expect.objectContaining({ type: 'booking', searched: 'true' })]);
  expect(wantedBooking(params, {})).toEqual(chosen);
});

const filledIn = { day: inDays(2), notes: 'By the window' };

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
  const open = (id: string, asked?: Params) => {
    const booking = TestBed.runInInjectionContext(() => injectWantedBooking(signal({ id }), signal(asked)));
    booking.open();
    return booking;
  };
  open('bar').save(filledIn);
  vi.setSystemTime(dayjs().add(later, 'day').toDate());
  const again = open(venue, params);
  expect(again.wanted()).toEqual(wanted);
  again.forget();
  expect(open(venue).wanted()).toEqual({});
});

it.each<{ name: string; change: WantedBooking; isSame: boolean }>([
  { name: 'choosing the same time again', change: { time: '20:00' }, isSame: true },
  { name: 'choosing another time', change: { time: '20:15' }, isSame: false },
  { name: 'changing the notes', change: { notes: 'By the door' }, isSame: false },
])('the next try sends the same booking after $name: $isSame', ({ change, isSame }) => {
  const open = (id = 'bar') =>
    TestBed.runInInjectionContext(() => injectWantedBooking(signal({ id }), signal(undefined)));
  const sendFrom = ({ wanted, save }: ReturnType<typeof open>) => {
    const next = nextTry(wanted(), { people: 2, day: inDays(2), time: wanted().time! });
    save(next.wish);
    return next;
  };
  open().save({ ...filledIn, time: '20:00' });
  const first = sendFrom(open());
  expect(first.isRetry).toBe(false);
  const again = open();
  again.open();
  again.save(change);
  const second = sendFrom(again);
  expect([second.isRetry, second.wish.id === first.wish.id]).toEqual([isSame, isSame]);

  open('other').save({ time: '20:00' });
  expect(sendFrom(open('other')).wish.id).not.toBe(first.wish.id);
  for (const id of ['bar', 'other']) open(id).forget();
});
