import type { DayCode } from 'app/api/models/day-code';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dayOf, momentAt, wallClock } from 'app/core/utils/helpers/place-clock';
import type { DateOption } from 'app/search/search-filter-modal/search-filter-values';

export interface DateWindow {
  /** The first and the last moment, as ISO texts. */
  start: string;
  end: string | null;
  /** The date there on which the window begins: "2026-05-22". Null when it begins at this moment. */
  firstDay: string | null;
  /** For events that repeat; none stand for all. */
  daysOfWeek: DayCode[];
}

/** Until this hour, the night belongs to the day before. */
const endOfNight = 2;

/** When the events of a choice begin, by the days of a place; `date` is the day that was picked for "Custom". */
export function dateWindow(when: DateOption, date?: string | null, place?: Place | null): DateWindow {
  const now = new Date();
  if (when === 'All') return { start: now.toISOString(), end: null, firstDay: null, daysOfWeek: [] };
  const days = chosenDays(when, date, wallClock(place, now).startOf('day'));
  const [firstDay, lastDay = firstDay] = days.map((day) => day.format('YYYY-MM-DD'));
  const start = momentAt(place, firstDay, 0);
  const isAhead = start > now;
  return {
    start: (isAhead ? start : now).toISOString(),
    end: momentAt(place, lastDay, (24 + endOfNight) * 60).toISOString(),
    firstDay: isAhead ? firstDay : null,
    daysOfWeek: weekdays(isAhead ? firstDay : dayOf(now, place), lastDay),
  };
}

/** The only day, or the first and the last one. */
function chosenDays(when: DateOption, date: string | null | undefined, today: dayjs.Dayjs): dayjs.Dayjs[] {
  const sunday = today.add((7 - today.day()) % 7, 'day');
  switch (when) {
    case 'Tomorrow':
      return [today.add(1, 'day')];
    case 'Week':
      return [today, today.day(6)];
    case 'Weekend':
      return [sunday.subtract(2, 'day'), sunday];
    case 'Custom':
      return [dayjs(date)];
    default:
      return [today];
  }
}

function weekdays(firstDay: string, lastDay: string): DayCode[] {
  const first = dayjs(firstDay);
  const days = dayjs(lastDay).diff(first, 'day') + 1;
  return days < 7 ? Array.from({ length: Math.max(days, 1) }, (_, day) => (first.day() + day) % 7) : [];
}
