import type { EventFilter, SearchEventsInput } from 'app/api/models/search-inputs';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { AnyEvent } from '../any-event';
import { dayOf, eventDate, isGone } from '../dates/event-date';

// Festivals, exhibitions: what began up to a month before the first day of a search and is still on then.

/** The last to end come first, so that the first one that is over ends the search. */
export function longEventsSearch(filter: EventFilter, firstDay: string, nextToken: string | null): SearchEventsInput {
  const start = dayjs(firstDay).subtract(1, 'month').toISOString();
  const end = dayjs(firstDay).subtract(1, 'ms').toISOString();
  const sort = { field: 'endDate', direction: 'desc' } as const;
  return { filter: { ...filter, start, end }, sort, limit: 10, nextToken };
}

/** What ends in the night before the first day belongs to that night. */
export function isOnFrom(firstDay: string, event: AnyEvent): boolean {
  const date = eventDate(event);
  return !!date?.end && !isGone(date) && !dayOf(date.end).isBefore(firstDay);
}

/** Adds the long events after those that begin on the first day, but below the first `fixed` rows. */
export function withLongEvents<T extends AnyEvent>(listed: T[], longEvents: T[], firstDay: string, fixed: number): T[] {
  const nextDay = dayjs(firstDay).add(1, 'day');
  const isLater = ({ startDate }: AnyEvent) => !startDate || !dayjs(startDate).isBefore(nextDay);
  const later = listed.findIndex(isLater);
  const position = Math.max(later < 0 ? listed.length : later, fixed);
  return listed.toSpliced(position, 0, ...longEvents);
}
