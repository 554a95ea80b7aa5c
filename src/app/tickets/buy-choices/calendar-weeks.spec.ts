import type { Occurence } from 'app/api/models/event';
import type { TicketType } from 'app/events/ticket-availability';
import { type CalendarDay, createCalendar } from './calendar-weeks';

const left: TicketType = { isSoldOut: false, quantity: 20, amountSoldCounter: 3 };
const unlimited: TicketType = { isSoldOut: false, quantity: 0, amountSoldCounter: 7 };
const soldOut: TicketType = { isSoldOut: true, quantity: 20, amountSoldCounter: 20 };

const on = (startDate: string, ...items: TicketType[]): Occurence => ({
  startDate,
  variations: { items, nextToken: null },
});
const dayAndMonth = ({ date }: CalendarDay) => `${date.getDate()}.${date.getMonth() + 1}.`;

it.each([
  ['2026-02', 4, '1.2.', '28.2.'], // from a Sunday to a Saturday
  ['2026-03', 5, '1.3.', '4.4.'],
  ['2026-05', 6, '26.4.', '6.6.'],
  ['2027-01', 6, '27.12.', '6.2.'],
])('the weeks of %s', (month, count, first, last) => {
  const weeks = createCalendar(new Date(`${month}-17T12:00`), [], new Date());
  expect(weeks.map((week) => week.length)).toEqual(Array(count).fill(7));
  expect([weeks[0][0], weeks.at(-1)![6]].map(dayAndMonth)).toEqual([first, last]);
});

it.each<[string, Occurence[], string]>([
  ['nothing on', [on('2026-05-13T20:00', left)], 'off'],
  ['tickets left', [on('2026-05-14T20:00', soldOut, left)], 'open'],
  ['tickets without a limit', [on('2026-05-14T20:00', unlimited)], 'open'],
  ['all types sold out', [on('2026-05-14T20:00', soldOut, soldOut)], 'sold out'],
  ['no tickets at all', [on('2026-05-14T20:00')], 'sold out'],
  ['one of two times sold out', [on('2026-05-14T18:00', soldOut), on('2026-05-14T21:00', left)], 'open'],
])('a day with %s', (_, occurences, look) => {
  const days = createCalendar(new Date(2026, 4), occurences, new Date(2026, 4, 10)).flat();
  const { disabled, isSoldOut } = days.find((day) => dayAndMonth(day) === '14.5.')!;
  expect(disabled ? 'off' : isSoldOut ? 'sold out' : 'open').toBe(look);
});

it('leaves today open until midnight, and takes dates of the months beside it', () => {
  const dates = ['2026-04-30T20:00', '2026-05-13T20:00', '2026-05-14T00:00', '2026-06-06T23:59'];
  const occurences = dates.map((date) => on(date, left));
  const open = (now: Date) =>
    createCalendar(new Date(2026, 4), occurences, now)
      .flat()
      .filter(({ disabled }) => !disabled)
      .map(dayAndMonth);
  expect(open(new Date('2026-04-30T23:59'))).toEqual(['30.4.', '13.5.', '14.5.', '6.6.']);
  expect(open(new Date('2026-05-14T23:59'))).toEqual(['14.5.', '6.6.']);
});
