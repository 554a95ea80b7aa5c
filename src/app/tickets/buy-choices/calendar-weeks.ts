import { dayjs } from 'app/core/utils/helpers/dates';
import { isSoldOut } from 'app/events/ticket-availability';
import { type RecordedDate, isGone } from 'app/shared/event-dates/when-is';

/** A day of the calendar. `dates` contains the occurrences of the event on that day that aren't over. */
export interface CalendarDay {
  /** The date, such as "2026-05-22". */
  day: string;
  dates: RecordedDate[];
  isSoldOut: boolean;
  isOfOtherMonth: boolean;
}

/** Returns the weeks, from Sunday to Saturday, that cover the month of the given day. */
export function createCalendar(dayOfMonth: string, dates: RecordedDate[]): CalendarDay[][] {
  const first = dayjs(dayOfMonth).startOf('month');
  const weeks = Math.ceil((first.day() + first.daysInMonth()) / 7);
  const sunday = first.day(0);
  const toCome = dates.filter((date) => !isGone(date));
  return Array.from({ length: weeks }, (_, week) =>
    Array.from({ length: 7 }, (_, weekday) => {
      const day = sunday.add(week * 7 + weekday, 'day');
      return createCalendarItem(day.format('YYYY-MM-DD'), toCome, !day.isSame(first, 'month'));
    }),
  );
}

function createCalendarItem(day: string, toCome: RecordedDate[], isOfOtherMonth: boolean): CalendarDay {
  const dates = toCome.filter((date) => date.day === day);
  const isDaySoldOut = dates.length > 0 && dates.every(({ occurence }) => isSoldOut(occurence));
  return { day, dates, isSoldOut: isDaySoldOut, isOfOtherMonth };
}
