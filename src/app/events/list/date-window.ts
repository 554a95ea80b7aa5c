import type { DayCode } from 'app/api/models/day-code';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dayOf, momentAt, wallClock } from 'app/core/utils/helpers/place-clock';
import type { DateOption } from 'app/search/search-filter-modal/search-filter-values';

export interface DateWindow {
  /** The first and the last moment, as ISO strings. If `end` is null, the window has no end. */
  start: string;
  end: string | null;
  /** The first day of the window, in the place's time zone: "2026-05-22". Null if the window begins at this moment. */
  firstDay: string | null;
  /** The weekdays on which repeating events may take place. Empty for all weekdays. */
  daysOfWeek: DayCode[];
}

/** In hours after midnight. A window ends at this time, so that it includes the night after its last day. */
const endOfNight = 2;

/** The time window for a date option, in the place's time zone. `date` is the day that was chosen for "Custom". */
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

/** The chosen day, or the first and the last day of the chosen period. */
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
