import type { Occurence } from 'app/api/models/event';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { TicketType } from 'app/events/ticket-availability';
import { isDateOver } from '../ticket-choice';

/** A day of the calendar, with the event's dates on it. */
export interface CalendarDay {
  date: Date;
  occurences: Occurence[];
  /** Nothing is on any more. */
  disabled: boolean;
  isSoldOut: boolean;
  isOfOtherMonth: boolean;
}

/** The weeks that a month lies in, from Sunday to Saturday. */
export function createCalendar(month: Date, occurences: Occurence[], now: Date): CalendarDay[][] {
  const first = dayjs(month).startOf('month');
  const weeks = Math.ceil((first.day() + first.daysInMonth()) / 7);
  const sunday = first.day(0);
  return Array.from({ length: weeks }, (_, week) =>
    Array.from({ length: 7 }, (_, weekday) =>
      createCalendarItem(sunday.add(week * 7 + weekday, 'day').toDate(), month, occurences, now),
    ),
  );
}

function createCalendarItem(date: Date, month: Date, all: Occurence[], now: Date): CalendarDay {
  const occurences = all.filter(({ startDate }) => isSameDay(date, startDate));
  return {
    date,
    occurences,
    disabled: occurences.every((occurence) => isDateOver(occurence, now)),
    isSoldOut: occurences.length > 0 && occurences.every(isSoldOut),
    isOfOtherMonth: date.getMonth() !== month.getMonth(),
  };
}

export function isSoldOut({ variations }: Occurence): boolean {
  const types: TicketType[] = variations?.items ?? [];
  return types.every((type) => type.isSoldOut);
}

export function isSameDay(date: Date, other?: Date | string | null): boolean {
  return !!other && date.toDateString() === new Date(other).toDateString();
}
