/*
 * Checks how events become programme entries: their headings, times, routes, order and pictures.
 * Most expectations use `toMatchObject`, so fields that a case leaves out, such as the picture,
 * are not compared there.
 */
import type { RepeatEvent } from 'app/api/models/event';
import { datedEntries, weeklyEntries } from './programme-entry';

// Texts such as "Today" and the fallback heading depend on the clock, so it is fixed. Months count
// from 0, so 2 is March.
beforeEach(() => vi.useFakeTimers({ now: new Date(2027, 2, 10, 12) })); // a Wednesday
afterEach(() => vi.useRealTimers());

it('uses the month of each dated event as its heading, and keeps the order of the list', () => {
  const events = [
    { id: 'a', startDate: new Date(2027, 2, 10, 20).toISOString() },
    { id: 'b', type: 'DEFAULT', startDate: new Date(2027, 3, 1, 0, 30).toISOString() },
    { id: 'c', startDate: null },
  ] as const;
  // The first event has no type, so its route ends in "DEFAULT". The last has no start, so it gets
  // an empty time and the current month as its heading, even though it follows April.
  expect(datedEntries([...events], 100)).toMatchObject([
    { heading: 'March', when: 'Today at 8:00 pm', route: ['/event', 'a', 'DEFAULT'] },
    { heading: 'April', when: 'Thursday 1 Apr 12:30AM' },
    { heading: 'March', when: '' },
  ]);
});

it('lists an event that has been on since last month under this month', () => {
  const [startDate, endDate] = [new Date(2027, 1, 26, 10), new Date(2027, 2, 14, 18)].map((date) => date.toISOString());
  expect(datedEntries([{ id: 'a', startDate, endDate }], 100)).toMatchObject([
    { heading: 'March', when: 'Until Sunday 14 Mar' },
  ]);
});

// The days serve as the heading and also begin the time text. " @ " appears only if there is a
// start time.
it.each<[what: string, RepeatEvent, heading: string, when: string]>([
  ['an event on two days', { daysOfWeek: [5, 6], startTime: '20:00' }, 'Friday, Saturday', 'Friday, Saturday @ 20:00'],
  [
    'a daily event',
    { occurencesRules: [{ typeOfRepeat: 'DAILY' }], startTime: '18:00' },
    'Every day',
    'Every day @ 18:00',
  ],
  [
    'a monthly event',
    { occurencesRules: [{ typeOfRepeat: 'MONTHLY' }], startTime: '18:00' },
    'Various Dates',
    'Various Dates @ 18:00',
  ],
  ['an event on Mondays without a time', { daysOfWeek: [1] }, 'Monday', 'Monday'],
])('shows the days of %s', (_, event, heading, when) => {
  expect(weeklyEntries([{ id: 'a', ...event }], 100)).toMatchObject([
    { heading, when, route: ['/event', 'a', 'REPEAT'] },
  ]);
});

it('sorts weekly events by their days, without changing the records', () => {
  const days = [[2], [1, 5], [], [-1], [1], [0]];
  // The id is the index in `days`, which lets the sorted entries be traced back to their weekdays.
  const events = days.map((daysOfWeek, index) => ({ id: `${index}`, daysOfWeek }) as RepeatEvent);
  const order = weeklyEntries(events, 100).map(({ id }) => days[Number(id)]);
  // Days are compared as joined text: "-1" < "0" < "1" < "1,5" < "2". An event without days counts
  // as "7" and so comes last.
  expect(order).toEqual([[-1], [0], [1], [1, 5], [2], []]);
  // The input array must keep its order, since the sorting works on a copy.
  expect(events.map(({ daysOfWeek }) => daysOfWeek)).toEqual(days);
});

it('shows the picture of the venue or the category if an event has none', () => {
  const entity = { images: ['bar.jpg'] };
  const cardImages = [{ image: 'media/categories/600/jazz.jpg' }];
  // In turn: an own picture that wins over the two others, an empty list that falls back to the
  // venue, a category picture, and no picture at all.
  const events = [{ images: ['band.jpg'], entity, cardImages }, { images: [], entity }, { cardImages }, { entity: {} }];
  const entries = datedEntries(events, 400);
  // Compares only the last three parts of each address: folder, size and file name. A null picture
  // becomes undefined through `?.`.
  expect(entries.map(({ picture }) => picture?.split('/').slice(-3).join('/'))).toEqual([
    'events/400/band.jpg',
    'entities/400/bar.jpg',
    'categories/600/jazz.jpg',
    undefined,
  ]);
});
