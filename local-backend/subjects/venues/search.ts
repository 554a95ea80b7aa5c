import type { SearchSort } from '../../graphql/lists.ts';
import type { StoredRecord } from '../../record-store.ts';
import { isOfChosen, type CategoryTree } from '../categories/chosen.ts';
import { isThere, sorted, type Where } from '../shared/where.ts';

/** The filters of a venue search. Null, empty and false fields are ignored. */
export interface PlacesFilter extends Where {
  categories?: string[] | null;
  tags?: string[] | null;
  cuisine?: string | null;
  dietryOption?: string | null;
  price?: string | null;
  dayFilter?: DayFilter | null;
  vibeFilter?: { day: string; type: string } | null;
  outdoorArea?: boolean | null;
  acceptWalkIns?: boolean | null;
  rewardVenue?: boolean | null;
  accessToZelkTrovane?: boolean | null;
}

/** Finds venues that open or close on this day between the hours `gte` and `lte`. `type` is "open" or "close". */
export interface DayFilter {
  day: string;
  gte: number;
  lte: number;
  type: string;
}

interface DayHours {
  open: number;
  close: number;
  closed?: boolean;
  fullDay?: boolean;
  vibe?: string;
}

/** The data that the filters `categories` and `rewardVenue` need in addition to the venues. */
export interface Surroundings {
  categories: CategoryTree;
  hasReward: (venue: StoredRecord) => boolean;
}

export function searchPlaces(
  venues: StoredRecord[],
  filter: PlacesFilter,
  sort: SearchSort | null | undefined,
  { categories, hasReward }: Surroundings,
): StoredRecord[] {
  const found = venues.filter(
    (venue) =>
      venue.status === 'ACTIVE' &&
      isThere(venue, filter) &&
      (!filter.categories?.length || isOfChosen(venue.categories as string[], filter.categories, categories)) &&
      (!filter.tags?.length || filter.tags.every((tag) => has(venue.tags, tag))) &&
      (!filter.cuisine || has(venue.cuisines, filter.cuisine)) &&
      (!filter.dietryOption || has(venue.dietryOptions, filter.dietryOption)) &&
      (!filter.price || String(venue.price) === filter.price) &&
      (!filter.dayFilter || fitsDay(hoursOf(venue, filter.dayFilter.day), filter.dayFilter)) &&
      (!filter.vibeFilter || hoursOf(venue, filter.vibeFilter.day)?.vibe === filter.vibeFilter.type) &&
      (!filter.outdoorArea || venue.outdoorArea === true) &&
      (!filter.acceptWalkIns || venue.acceptWalkIns === true) &&
      (!filter.accessToZelkTrovane || venue.accessToZelkTrovane === true) &&
      (!filter.rewardVenue || hasReward(venue)),
  );
  return sorted(found, sort, filter.location);
}

function hoursOf({ openHours }: StoredRecord, day: string): DayHours | null | undefined {
  return (openHours as Record<string, DayHours | null> | null)?.[day];
}

/**
 * Whether the venue's opening time (or closing time, depending on `type`) lies between the hours `gte` and `lte`.
 * Always true for a venue that is open all day.
 */
export function fitsDay(hours: DayHours | null | undefined, { gte, lte, type }: DayFilter): boolean {
  if (!hours || hours.closed) return false;
  if (hours.fullDay) return true;
  const { open, close } = hours;
  const hour = type === 'open' ? open : close;
  const isAfterMidnight = type === 'close' && close < open;
  // Midnight counts as 0 and as 24. If the filter ends at 24, closing after midnight counts as 24, too: "open now"
  // finds venues that close between the current hour and 24.
  const readings = hour === 0 || (isAfterMidnight && lte === 24) ? [hour, 24] : [hour];
  return readings.some((reading) => reading >= gte && reading <= lte);
}

function has(list: unknown, entry: string): boolean {
  return Array.isArray(list) && list.includes(entry);
}
