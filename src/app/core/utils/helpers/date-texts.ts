import { now } from 'app/core/clock';
import { language, translate } from 'app/core/language/texts';
import { dayjs } from './dates';
import { type Place, wallClock } from './place-clock';

type Day = number | string;
type Time = string | number | Date;

const weekdays = 7;
const groups: Record<Day, string> = { '-1': 'various', 7: 'everyday', 8: 'weekdays', 9: 'weekends' };

/**
 * Formats a date in the user's language, in the time zone of the phone or of a place. `format` is a format of dayjs. If
 * it has a month but no year, the year is added to dates at least ten months ahead. For dates that only programs read,
 * use `dayjs(...).format(...)`.
 */
export function dateText(moment: Time | dayjs.Dayjs | null | undefined, format: string, place?: Place | null): string {
  if (!moment && moment !== 0) return '';
  const date = clockOf(moment, place);
  if (format.includes('Y') || !format.includes('MMM')) return date.format(format);
  // A month alone is a heading above several dates: add the year if the month's last day has it.
  const day = format.includes('D') ? date : date.endOf('month');
  return date.format(format.replace(/MMM+/, (month) => month + farYear(day, place)));
}

const clockOf = (moment: Time | dayjs.Dayjs, place?: Place | null) =>
  wallClock(place, dayjs(moment).valueOf()).locale(language());

/**
 * Returns the year's part of a date format. Empty for dates less than ten months ahead. Without the year, "31 Dec" would
 * seem to be tomorrow, even if it is in the next year.
 */
const farYear = (date: dayjs.Dayjs, place?: Place | null) =>
  date.isBefore(clockOf(now(), place).add(10, 'month')) ? '' : ' YYYY';

/** Formats a recent time: "20:14" for today, else "20:14 (29 Dec)". */
export const recentTime = (moment: Time) =>
  dateText(moment, dayjs(moment).isSame(dayjs(), 'day') ? 'HH:mm' : 'HH:mm (D MMM)');

/** Converts day numbers into names, with Sunday last: `[0, 5, 6]` becomes "Friday, Saturday, Sunday". */
export function dayNames(days: Day | readonly Day[] | null | undefined, short = false): string {
  if (typeof days !== 'object' || !days) return dayName(days ?? 7, short);
  if (!days.length) return dayName(7, short);
  const inOrder = days.toSorted((a, b) => Number(a) - Number(b));
  if (Number(inOrder[0]) === 0) inOrder.push(inOrder.shift()!);
  return inOrder.map((day) => dayName(day, short)).join(', ');
}

/** `short` applies only to single days. "Weekdays" and "Weekends" would both become "Wee". */
function dayName(day: Day, short: boolean): string {
  if (Number(day) >= 0 && Number(day) < weekdays) return dateText(dayjs().day(Number(day)), short ? 'ddd' : 'dddd');
  return groups[day] ? translate(`DATES.${groups[day]}`) : '';
}

/**
 * Formats a date within the next seven days as "Today at 8:00 pm", "Tomorrow at 8:00 pm" or "Friday at 8:00 pm". All
 * other dates include day and month: "Friday 25 Dec 8:00PM".
 */
export function niceDate(moment: Time, place?: Place | null): string {
  const [date, present] = [moment, now()].map((time) => clockOf(time, place));
  const today = present.startOf('day');
  if (!date.isAfter(today) || !date.isBefore(today.add(7, 'day'))) return dateText(moment, 'dddd D MMM h:mmA', place);

  const time = date.format('h:mm a');
  if (date.isSame(present, 'day')) return translate('DATES.todayAt', { time });
  // On the last day of a month, comparing the days of the month fails, since tomorrow is the 1st. The text may then say
  // "Friday" instead of "Tomorrow", which is also correct.
  const isTomorrow = date.diff(present, 'hour') < 24 || date.date() === present.date() + 1;
  return isTomorrow
    ? translate('DATES.tomorrowAt', { time })
    : translate('DATES.dayAt', { day: date.format('dddd'), time });
}

/**
 * Formats a date range, such as "5th Mar 8:00pm - 11:30pm" or, in the mode "date", "March 5th - 9th". Without an end,
 * returns `start` as it is.
 */
export function dateRange<Start extends Time | null | undefined>(
  start: Start,
  end?: Time | null,
  mode?: 'date' | null,
  place?: Place | null,
): Start | string {
  if (!start || !end) return start;
  const [from, to] = [start, end].map((time) => clockOf(time, place));
  const year = farYear(to, place);
  const [startFormat, endFormat] = mode ? dateFormats(from, to, year) : timeFormats(from, to, year);
  return from.format(startFormat) + (endFormat ? ` - ${to.format(endFormat)}` : '');
}

function dateFormats(start: dayjs.Dayjs, end: dayjs.Dayjs, year: string): [start: string, end?: string] {
  if (start.isSame(end, 'day')) return [`Do MMMM${year}`];
  if (beginsWithMonth(start, end) && !isNextDay(start, end)) return ['MMMM Do', `Do${year}`];
  return [start.isSame(end, 'year') ? 'Do MMM' : `Do MMM${year}`, `Do MMM${year}`];
}

function timeFormats(start: dayjs.Dayjs, end: dayjs.Dayjs, year: string): [start: string, end?: string] {
  const dateAndTime = `Do MMM${year} h:mma`;
  const isOneNight = isNextDay(start, end) && end.diff(start, 'hour') < 24;
  if (start.isSame(end, 'day') || isOneNight) return [dateAndTime, 'h:mma'];
  if (beginsWithMonth(start, end)) return [`MMMM Do${year} h:mma`, 'Do h:mma'];
  const hasTimes = isNextDay(start, end) || start.isSame(end, 'month');
  return hasTimes ? [dateAndTime, dateAndTime] : dateFormats(start, end, year);
}

/**
 * Within one month, English puts the month first and doesn't repeat it: "March 5th - 9th". Other languages need it
 * twice: "20 Mei - 23 Mei".
 */
const beginsWithMonth = (start: dayjs.Dayjs, end: dayjs.Dayjs) => language() === 'en' && start.isSame(end, 'month');

const isNextDay = (start: dayjs.Dayjs, end: dayjs.Dayjs) => start.add(1, 'day').isSame(end, 'day');
