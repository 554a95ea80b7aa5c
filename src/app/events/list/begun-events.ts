import type { AnyEvent } from 'app/api/models/any-event';
import type { EventFilter, SearchEventsInput } from 'app/api/models/search-inputs';
import { dayjs } from 'app/core/utils/helpers/dates';
import { dayOf, isGone, whenIs } from 'app/shared/event-dates/when-is';

// Tonight's concerts, festivals, exhibitions: what began up to a month before the start of a search and is still on.

/** What began last is likely to be on, and so is what ends last: each order finds events that the other one misses. */
export const begunOrders = ['dateTime', 'endDate'] as const;

export function begunEventsSearch(
  filter: EventFilter,
  field: (typeof begunOrders)[number],
  nextToken: string | null,
): SearchEventsInput {
  const start = dayjs(filter.start).subtract(1, 'month').toISOString();
  const end = dayjs(filter.start).subtract(1, 'ms').toISOString();
  return { filter: { ...filter, start, end }, sort: { field, direction: 'desc' }, limit: 10, nextToken };
}

/** What ends in the night before the first day belongs to that night. */
export function isOnFrom(firstDay: string, event: AnyEvent): boolean {
  const when = whenIs(event);
  return !!when && !isGone(when) && !dayjs(dayOf(when.end ?? when.start)).isBefore(firstDay);
}

/**
 * Adds what has begun below the first `fixed` rows. All that begins on the first day stands there in its order, and what
 * has been on for longer comes after that.
 */
export function withBegunEvents<T extends AnyEvent>(listed: T[], begun: T[], firstDay: string, fixed: number): T[] {
  const isLong = ({ startDate }: AnyEvent) => !!startDate && dayjs(startDate).isBefore(firstDay);
  const isLater = ({ startDate }: AnyEvent) => !startDate || dayjs(dayOf(startDate)).isAfter(firstDay);
  const below = [...begun, ...listed.slice(fixed)];
  const ofFirstDay = below.filter((event) => !isLong(event) && !isLater(event));
  ofFirstDay.sort((one, other) => dayjs(one.startDate).diff(other.startDate));
  return [...listed.slice(0, fixed), ...ofFirstDay, ...below.filter(isLong), ...below.filter(isLater)];
}
