import type { DayCode } from 'app/api/models/day-code';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { DateOption } from 'app/search/search-filter-modal/search-filter-values';
import { dayOf } from 'app/shared/event-dates/when-is';

/** The first and the last moment, as ISO texts. */
interface DateWindow {
  start: string;
  end: string | null;
  /** The beginning of the first day: what began since then may still be on at the start. */
  firstDay: string;
}

/** Until this hour, the night belongs to the day before. */
const endOfNight = 2;

/** When the events of a choice begin; `date` is the day that was picked for "Custom". */
export function dateWindow(when: DateOption, date?: string | null): DateWindow {
  const now = dayjs();
  const today = now.startOf('day');
  const weekday = today.day();
  const window = (firstDay: dayjs.Dayjs, lastDay?: dayjs.Dayjs): DateWindow => {
    const isAhead = firstDay.isAfter(now);
    return {
      start: (isAhead ? firstDay : now).toISOString(),
      end: lastDay?.add(1, 'day').hour(endOfNight).toISOString() ?? null,
      firstDay: (isAhead ? firstDay : dayjs(dayOf(now.toDate()))).toISOString(),
    };
  };
  switch (when) {
    case 'Today':
      return window(today, today);
    case 'Tomorrow': {
      const tomorrow = today.add(1, 'day');
      return window(tomorrow, tomorrow);
    }
    case 'Week':
      return window(today, today.add(6 - weekday, 'day'));
    case 'Weekend': {
      const sunday = today.add((7 - weekday) % 7, 'day');
      return window(sunday.subtract(2, 'day'), sunday);
    }
    case 'Custom': {
      const day = dayjs(date).startOf('day');
      return window(day, day);
    }
    default:
      return window(now);
  }
}

/** The weekdays of a window, for events that repeat; none stand for all. */
export function daysOfWeek({
  start,
  end,
  firstDay = start,
}: Partial<Record<keyof DateWindow, string | null>>): DayCode[] {
  if (!firstDay || !end) return [];
  const first = dayjs(firstDay).startOf('day');
  const days = dayjs(end).diff(first, 'day');
  if (days >= 7) return [];
  return Array.from({ length: Math.max(days, 1) }, (_, day) => ((first.day() + day) % 7) as DayCode);
}
