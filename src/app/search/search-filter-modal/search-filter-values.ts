import type { PlaceSortField } from 'app/api/enums/schema-enums';

export type DateOption = 'All' | 'Today' | 'Tomorrow' | 'Week' | 'Weekend' | 'Custom';

export interface DateData {
  when: DateOption;
  /** The first day: a number of days from today, or the date that the user has picked. */
  start?: number | string;
  days?: number;
}

/** The result of the filter modal. */
export interface SearchFilterValues {
  price: string;
  order: PlaceSortField | null;
  categories: string[];
  subCategories: string[] | null;
  cuisine: string | null;
  dietryOption: string | null;
  /** The dates that the user has chosen in the modal. Null if they haven't changed the dates. */
  dateData: DateData | null;
  acceptWalkIns: boolean | null;
  /** In kilometres. */
  distance: number | null;
  rewardVenue: boolean | null;
  outdoorArea: boolean | null;
  openLate: boolean | null;
  priceRange: { lower: number; upper: number };
  vibe: string | null;
  openNow: boolean;
}

export const allDates: DateData = { when: 'All', start: 0, days: 40 };
export const priceRange = { lower: 25, upper: 350 };

/** The result after "Clear All". */
export const noFilters: SearchFilterValues = {
  price: 'All',
  order: null,
  categories: [],
  subCategories: [],
  cuisine: null,
  dietryOption: null,
  dateData: allDates,
  acceptWalkIns: null,
  distance: null,
  rewardVenue: null,
  outdoorArea: null,
  openLate: null,
  priceRange,
  vibe: null,
  openNow: false,
};
