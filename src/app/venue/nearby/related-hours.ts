import type { DayHours } from 'app/api/models/opening-hours';
import type { DayFilter } from 'app/api/models/search-inputs';

/** The kind of nearby venues to find: those to visit before this venue opens, after it closes, or right now. */
export type RelatedKind = 'BEFORE' | 'AFTER' | 'OPEN';

/**
 * The filter by opening hours with which a search finds nearby venues of the given kind. Null if the filter depends on
 * this venue's opening or closing time, and that is unknown.
 */
export function relatedHours(
  kind: RelatedKind,
  day: DayHours | null | undefined,
  currentHour: number,
): Omit<DayFilter, 'day'> | null {
  if (kind === 'OPEN') return { type: 'close', gte: currentHour, lte: 24 };
  const open = endOfDayForMidnight(day?.open);
  const close = endOfDayForMidnight(day?.close);
  if (kind === 'BEFORE' && open != null) {
    return open < 5 ? { type: 'open', gte: 20, lte: 24 } : { type: 'open', gte: open - 5, lte: open - 1 };
  }
  if (kind === 'AFTER' && close != null) {
    const isLate = close > 21;
    const isAtNight = isLate || close < 8 || (open != null && close < open);
    return { type: 'close', gte: isLate ? 0 : close + 1, lte: isAtNight ? 8 : 24 };
  }
  return null;
}

const endOfDayForMidnight = (hour: number | null | undefined) => (hour === 0 ? 24 : hour);
