import { dayjs } from './dates';

type Day = number | string;
type Moment = string | number | Date;

const weekdays = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];
const groups: Record<Day, string> = { '-1': 'Various Dates', 7: 'Everyday', 8: 'Weekdays', 9: 'Weekends' };

/** The names of day numbers: "Fri, Sat, Sun". A list is brought into the order of its text. */
export function dayNames(days: Day | Day[] | null | undefined, short = false): string {
  if (!Array.isArray(days)) return dayName(days ?? 7, short);
  if (!days.length) return groups[7];
  days.sort((a, b) => Number(a) - Number(b));
  if (Number(days[0]) === 0) days.push(days.shift()!);
  return days.map((day) => dayName(day, short)).join(', ');
}

/** Only weekdays have a short name: "Wee" would mean both "Weekdays" and "Weekends". */
function dayName(day: Day, short: boolean): string {
  const weekday = weekdays[Number(day)];
  return (short ? weekday?.slice(0, 3) : weekday) ?? groups[day] ?? '';
}

/** When something begins, as friends say it: "Tomorrow at 8:00 pm"; beyond a week and in the past the date is told. */
export function niceDate(moment: Moment): string {
  const [date, now] = [dayjs(moment), dayjs()];
  const days = Math.floor(date.diff(now, 'hour') / 24);
  if (!date.isAfter(now.startOf('day')) || days > 7) return date.format('dddd D MMM h:mmA');

  const time = date.format('h:mm a');
  if (date.isSame(now, 'day')) return `Today at ${time}`;
  // On the first of a month this leaves the weekday, which is as true.
  const isTomorrow = days < 1 || date.date() === now.date() + 1;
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
  if (isSameDay(start, end) || isNextDay(start, end)) return ['Do MMM h:mma', 'h:mma'];
  return isSameMonth(start, end) ? ['MMMM Do h:mma', 'Do h:mma'] : ['Do MMM', 'Do MMM'];
}

const isSameDay = (start: Moment, end: Moment) => dayjs(start).isSame(end, 'day');
const isNextDay = (start: Moment, end: Moment) => dayjs(start).add(1, 'day').isSame(end, 'day');
const isSameMonth = (start: Moment, end: Moment) => dayjs(start).isSame(end, 'month');
