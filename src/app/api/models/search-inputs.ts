import type { EventSortField, PlaceSortField, SearchSortDirection } from '../enums/schema-enums';
import type { DayCode } from './day-code';
import type { Location } from './location';

interface SearchInput<Filter> {
  filter?: Filter;
  limit?: number;
  nextToken?: string | null;
}

interface AreaFilter {
  city?: string | null;
  area?: string | null;
  location?: Location | null;
  /** The radius around the location, in kilometres. */
  km?: number | null;
  /** The titles of the categories and sub-categories to search for. */
  categories?: string[] | null;
}

/** Finds the venues that open or close between two hours of a day. */
export interface DayFilter {
  /** The weekday's English name in lower case. */
  day: string;
  gte: number;
  lte: number;
  type: 'open' | 'close';
}

/** Finds the venues with a certain atmosphere on a day. */
export interface VibeFilter {
  day: string;
  type: string;
}

export interface PlaceSort {
  field: PlaceSortField;
  direction: SearchSortDirection;
}

export interface PlaceFilter extends AreaFilter {
  tags?: string[] | null;
  day?: string | null;
  dayFilter?: DayFilter | null;
  vibeFilter?: VibeFilter | null;
  cuisine?: string | null;
  dietryOption?: string | null;
  price?: string | number | null;
  outdoorArea?: boolean | null;
  rewardVenue?: boolean | null;
  acceptWalkIns?: boolean | null;
  accessToZelkTrovane?: boolean | null;
  sort?: PlaceSort | null;
}

export interface SearchPlacesInput extends SearchInput<PlaceFilter> {
  sort?: PlaceSort | null;
}

export interface EventFilter extends AreaFilter {
  /** The start and end of the period to search, as ISO texts. */
  start?: string | null;
  end?: string | null;
  closingTime?: string | null;
}

export interface SearchEventsInput extends SearchInput<EventFilter> {
  sort?: { field: EventSortField; direction: SearchSortDirection } | null;
}

export type SearchRepeatEventsInput = SearchInput<
  EventFilter & {
    /** The weekdays to search; an empty list means all days. */
    daysOfWeek?: DayCode[] | null;
  }
>;
