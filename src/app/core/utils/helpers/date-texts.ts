import { language, translate } from 'app/core/language/texts';
import { dayjs } from './dates';

type Day = number | string;
type Time = string | number | Date;

const weekdays = 7;
const groups: Record<Day, string> = { '-1': 'various', 7: 'everyday', 8: 'weekdays', 9: 'weekends' };

/** A date in the user's language; formats are those of the library. For a program, `dayjs(...).format(...)` does it. */
export function dateText(moment: Time | dayjs.Dayjs | null | undefined, format: string): string {
  return moment || moment === 0 ? dayjs(moment).locale(language()).format(format) : '';
}

/** The names of day numbers, with Sunday last: "Fri, Sat, Sun". */
export function dayNames(days: Day | readonly Day[] | null | undefined, short = false): string {
  if (typeof days !== 'object' || !days) return dayName(days ?? 7, short);
  if (!days.length) return dayName(7, short);
  const inOrder = days.toSorted((a, b) => Number(a) - Number(b));
  if (Number(inOrder[0]) === 0) inOrder.push(inOrder.shift()!);
  return inOrder.map((day) => dayName(day, short)).join(', ');
}

/** Only weekdays have a short name: "Wee" would mean both "Weekdays" and "Weekends". */
function dayName(day: Day, short: boolean): string {
  if (Number(day) >= 0 && Number(day) < weekdays) return dateText(dayjs().day(Number(day)), short ? 'ddd' : 'dddd');
  return groups[day] ? translate(`DATES.${groups[day]}`) : '';
}

/** When something begins, as friends say it: "Tomorrow at 8:00 pm"; from the same weekday on, and in the past, the date is told. */
export function niceDate(moment: Time): string {
  const [date, now] = [dayjs(moment), dayjs()];
  const today = now.startOf('day');
  if (!date.isAfter(today) || !date.isBefore(today.add(7, 'day'))) return dateText(date, 'dddd D MMM h:mmA');

  const time = date.format('h:mm a');
  if (date.isSame(now, 'day')) return translate('DATES.todayAt', { time });
  // On the first of a month this leaves the weekday, which is as true.
  const isTomorrow = date.diff(now, 'hour') < 24 || date.date() === now.date() + 1;
  return isTomorrow
    ? translate('DATES.tomorrowAt', { time })
    : translate('DATES.dayAt', { day: dateText(date, 'dddd'), time });
}

/** The text of a date range, such as "5th Mar 8:00pm - 11:30pm", or with the mode "date" "March 5th - 9th". */
export function dateRange<Start extends Time | null | undefined>(
  start: Start,
  end?: Time | null,
  mode?: 'date',
): Start | string {
  if (!start || !end) return start;
  const [startFormat, endFormat] = mode ? dateFormats(start, end) : timeFormats(start, end);
  const startText = dateText(start, startFormat);
  return endFormat ? `${startText} - ${dateText(end, endFormat)}` : startText;
}

function dateFormats(start: Time, end: Time): [start: string, end?: string] {
  if (isSameDay(start, end)) return ['Do MMMM'];
  if (isNextDay(start, end) || !isSameMonth(start, end)) return ['Do MMM', 'Do MMM'];
  return inOneMonth();
}

function timeFormats(start: Time, end: Time): [start: string, end: string] {
  const isOneNight = isNextDay(start, end) && dayjs(end).diff(start, 'hour') < 24;
  if (isSameDay(start, end) || isOneNight) return ['Do MMM h:mma', 'h:mma'];
  return isSameMonth(start, end) ? inOneMonth(' h:mma') : ['Do MMM', 'Do MMM'];
}

/** Only English can begin with the month, and leave it out after that. */
function inOneMonth(time = ''): [start: string, end: string] {
  return language() === 'en' ? [`MMMM Do${time}`, `Do${time}`] : [`Do MMM${time}`, `Do MMM${time}`];
}

const isSameDay = (start: Time, end: Time) => dayjs(start).isSame(end, 'day');
const isNextDay = (start: Time, end: Time) => dayjs(start).add(1, 'day').isSame(end, 'day');
const isSameMonth = (start: Time, end: Time) => dayjs(start).isSame(end, 'month');
