import type { AnyEvent } from 'app/api/models/any-event';
import type { EventFilter, SearchEventsInput } from 'app/api/models/search-inputs';
import { now } from 'app/core/clock';
import { dayjs } from 'app/core/utils/helpers/dates';
import { dayOf } from 'app/core/utils/helpers/place-clock';
import { isGone, placeOf, whenIs } from 'app/shared/event-dates/when-is';

// The search for events that are still on, although they began before the chosen period (by up to a month), such as
// festivals and exhibitions.

/**
 * The app makes two searches for events that have already begun: one returns the most recently begun events first, the
 * other those that end latest. Each finds events that the other one misses.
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
 * Whether an event is still on at the start of the chosen period: on `firstDay`, or now if there is no `firstDay`. An
 * event that ends before 6:00 on `firstDay` counts as over.
 */
export function isOnFrom(firstDay: string | null | undefined, event: AnyEvent): boolean {
  const when = whenIs(event);
  return !!when && !isGone(when) && (!firstDay || dayOf(when.end ?? when.start, when.place) >= firstDay);
}

/**
 * Inserts `begun`, the events that have already begun, into the list. The first `fixed` rows don't move. Below them
 * come the events that start on `firstDay` (by default, today), then those that began earlier, then all others.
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
