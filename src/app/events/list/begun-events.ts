import type { AnyEvent } from 'app/api/models/any-event';
import type { EventFilter, SearchEventsInput } from 'app/api/models/search-inputs';
import { now } from 'app/core/clock';
import { dayjs } from 'app/core/utils/helpers/dates';
import { dayOf } from 'app/core/utils/helpers/place-clock';
import { isGone, placeOf, whenIs } from 'app/shared/event-dates/when-is';

// The search for events that began up to a month before the searched period and are still on, such as tonight's
// concerts, festivals and exhibitions.

/**
 * Events that have begun are searched for twice: those that began last, and those that end last. Both are likely to be
 * still on, and each search finds events that the other one misses.
 */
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

/**
 * Whether an event is still on when the search begins: on `firstDay` or, without it, at this moment. An event that ends
 * in the night before `firstDay` doesn't count.
 */
export function isOnFrom(firstDay: string | null | undefined, event: AnyEvent): boolean {
  const when = whenIs(event);
  return !!when && !isGone(when) && (!firstDay || dayOf(when.end ?? when.start, when.place) >= firstDay);
}

/**
 * Inserts events that have begun below the first `fixed` rows, and sorts the rows there: first the events that start on
 * `firstDay` (by default, today), then those that began earlier, then all others.
 */
export function withBegunEvents<T extends AnyEvent>(
  listed: T[],
  begun: T[],
  firstDay: string | null | undefined,
  fixed: number,
): T[] {
  const first = (event: AnyEvent) => firstDay ?? dayOf(now(), placeOf(event));
  const isLong = (event: AnyEvent) => {
    const when = event.startDate ? whenIs(event) : null;
    return !!when && when.day < first(event);
  };
  const isLater = (event: AnyEvent) => !event.startDate || dayOf(event.startDate, placeOf(event)) > first(event);
  const below = [...begun, ...listed.slice(fixed)];
  const ofFirstDay = below.filter((event) => !isLong(event) && !isLater(event));
  ofFirstDay.sort((one, other) => dayjs(one.startDate).diff(other.startDate));
  return [...listed.slice(0, fixed), ...ofFirstDay, ...below.filter(isLong), ...below.filter(isLater)];
}
