import { dayjs } from './dates';

type Day = number | string;
type Moment = string | number | Date;

const weekdays = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];
const groups: Record<Day, string> = { '-1': 'Various Dates', 7: 'Everyday', 8: 'Weekdays', 9: 'Weekends' };

/** The names of day numbers, with Sunday last: "Fri, Sat, Sun". */
export function dayNames(days: Day | readonly Day[] | null | undefined, short = false): string {
  if (typeof days !== 'object' || !days) return dayName(days ?? 7, short);
  if (!days.length) return groups[7];
  const inOrder = days.toSorted((a, b) => Number(a) - Number(b));
  if (Number(inOrder[0]) === 0) inOrder.push(inOrder.shift()!);
  return inOrder.map((day) => dayName(day, short)).join(', ');
}

/** Only weekdays have a short name: "Wee" would mean both "Weekdays" and "Weekends". */
function dayName(day: Day, short: boolean): string {
  const weekday = weekdays[Number(day)];
  return (short ? weekday?.slice(0, 3) : weekday) ?? groups[day] ?? '';
}

/** When something begins, as friends say it: "Tomorrow at 8:00 pm"; from the same weekday on, and in the past, the date is told. */
export function niceDate(moment: Moment): string {
  const [date, now] = [dayjs(moment), dayjs()];
  const today = now.startOf('day');
  if (!date.isAfter(today) || !date.isBefore(today.add(7, 'day'))) return date.format('dddd D MMM h:mmA');

  const time = date.format('h:mm a');
  if (date.isSame(now, 'day')) return `Today at ${time}`;
  // On the first of a month this leaves the weekday, which is as true.
  const isTomorrow = date.diff(now, 'hour') < 24 || date.date() === now.date() + 1;
  return `${isTomorrow ? 'Tomorrow' : date.format('dddd')} at ${time}`;
}

/** The text of a date range, such as "5th Mar 8:00pm - 11:30pm", or with the mode "date" "March 5th - 9th". */
export function dateRange<Start extends Moment | null | undefined>(
  start: Start,
  end?: Moment | null,
  mode?: 'date',
): Start | string {
  if (!start || !end) return start;
  const [startFormat, endFormat] = mode ? dateFormats(start, end) : timeFormats(start, end);
  const startText = dayjs(start).format(startFormat);
  return endFormat ? `${startText} - ${dayjs(end).format(endFormat)}` : startText;
}

function dateFormats(start: Moment, end: Moment): [start: string, end?: string] {
  if (isSameDay(start, end)) return ['Do MMMM'];
  if (isNextDay(start, end) || !isSameMonth(start, end)) return ['Do MMM', 'Do MMM'];
  return ['MMMM Do', 'Do'];
}

function timeFormats(start: Moment, end: Moment): [start: string, end: string] {
  const isOneNight = isNextDay(start, end) && dayjs(end).diff(start, 'hour') < 24;
  if (isSameDay(start, end) || isOneNight) return ['Do MMM h:mma', 'h:mma'];
  return isSameMonth(start, end) ? ['MMMM Do h:mma', 'Do h:mma'] : ['Do MMM', 'Do MMM'];
}

const isSameDay = (start: Moment, end: Moment) => dayjs(start).isSame(end, 'day');
const isNextDay = (start: Moment, end: Moment) => dayjs(start).add(1, 'day').isSame(end, 'day');
const isSameMonth = (start: Moment, end: Moment) => dayjs(start).isSame(end, 'month');
