import type { StoredRecord } from '../../record-store.ts';
import { isOfChosen, type CategoryTree } from '../categories/chosen.ts';
import { isThere, type Where } from '../shared/where.ts';

/** The filters of an event search. Null and empty fields are ignored. */
export interface EventsFilter extends Where {
  categories?: string[] | null;
  start?: string | null;
  end?: string | null;
}

export interface RepeatEventsFilter extends Where {
  categories?: string[] | null;
  daysOfWeek?: number[] | null;
}

export function searchEvents(events: StoredRecord[], filter: EventsFilter, tree: CategoryTree): StoredRecord[] {
  const { start, end } = filter;
  return events.filter(
    (event) =>
      isOnOffer(event, filter, tree) &&
      (!start || Number(event.dateTime) >= Date.parse(start)) &&
      (!end || Number(event.dateTime) <= Date.parse(end)),
  );
}

export function searchRepeatEvents(
  events: StoredRecord[],
  filter: RepeatEventsFilter,
  tree: CategoryTree,
): StoredRecord[] {
  const wanted = weekdays(filter.daysOfWeek);
  return events.filter(
    (event) =>
      isOnOffer(event, filter, tree) &&
      (!wanted.length || weekdays(event.daysOfWeek as number[]).some((day) => wanted.includes(day))),
  );
}

function isOnOffer(
  event: StoredRecord,
  { categories, ...where }: Where & { categories?: string[] | null },
  tree: CategoryTree,
): boolean {
  return (
    event.status === 'ACTIVE' &&
    isThere(event, where) &&
    (!categories?.length || isOfChosen(event.categories as string[], categories, tree))
  );
}

/**
 * Codes for several weekdays: 7 is every day, 8 is Monday to Friday, 9 is Friday to Sunday. Codes 0 to 6 are single
 * days, starting with Sunday.
 */
const groups: Record<number, number[]> = { 7: [0, 1, 2, 3, 4, 5, 6], 8: [1, 2, 3, 4, 5], 9: [5, 6, 0] };

function weekdays(codes?: number[] | null): number[] {
  return (codes ?? []).flatMap((code) => groups[code] ?? code);
}
