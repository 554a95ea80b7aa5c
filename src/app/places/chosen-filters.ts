import { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dayOf } from 'app/core/utils/helpers/place-clock';
import { CategoryType } from 'app/search/categories/category-type';
import { mainCategory } from 'app/search/main-category';
import {
  type PlaceSearch,
  type PlaceSearchInputs,
  isMidpoint,
  kmAroundUser,
  searchWithin,
  searchedInputs,
  sortBy,
} from 'app/search/places/place-search.model';
import { dependsOnTime } from 'app/search/places/search-day';
import type { SearchFilterValues } from 'app/search/search-filter-modal/search-filter-values';

/** The filter modal's inputs, taken from the current search. */
export function filtersInForce({ filters, sort, around }: PlaceSearch, isLocationSearch: boolean) {
  const { dayFilter, price } = filters;
  return {
    type: CategoryType.ENTITY,
    selectedCategories: filters.categories ?? [],
    selectedSubCategories: filters.subCategories ?? [],
    selectedOrder: sort?.field ?? (isLocationSearch ? 'location' : 'score'),
    selectedPrice: price ? String(price) : null,
    selectedVibe: filters.vibeFilter?.type,
    selectedCuisine: filters.cuisine,
    selectedDietryOption: filters.dietryOption,
    acceptWalkIns: !!filters.acceptWalkIns,
    rewardVenue: filters.rewardVenue,
    outdoorArea: filters.outdoorArea,
    openLate: !!dayFilter,
    openNow: !!filters.openNow,
    distance: isMidpoint(around) ? around.km : filters.km,
    hideDistanceFilter: !isLocationSearch,
  };
}

/** Returns the search with the values that the user has chosen in the filter modal. */
export function applyFilters(search: PlaceSearch, values: SearchFilterValues, isLocationSearch: boolean): PlaceSearch {
  const { filters, sort, around } = search;
  const { categories, subCategories, cuisine, dietryOption, rewardVenue, order, price, vibe } = values;
  const inForce = filtersInForce(search, isLocationSearch);
  // The filter modal returns no sort order only if the user has cleared all filters: then reset the radius, too.
  const km = order ? values.distance : kmAroundUser;
  const isFarther = isLocationSearch && !!km && km !== inForce.distance;
  const chosen: PlaceSearch = {
    filters: {
      ...filters,
      categories,
      subCategories: subCategories ?? [],
      cuisine,
      dietryOption,
      rewardVenue,
      price: price === 'All' ? null : price,
      outdoorArea: !!values.outdoorArea,
      acceptWalkIns: !!values.acceptWalkIns,
      studentDiscount: null,
      tags: order ? filters.tags : [],
      vibeFilter: vibe && vibe !== 'All' ? { day: 'today', type: vibe } : null,
      dayFilter: values.openLate ? { day: 'today', gte: 1, lte: 6, type: 'close' } : null,
      openNow: !!values.openNow && !values.openLate,
    },
    // A user who sets a distance wants to see the nearest venues first, unless they have chosen another sort order.
    sort: order && (isFarther || order !== inForce.selectedOrder) ? sortBy(order) : order && sort,
    around,
  };
  return isFarther ? searchWithin(km, chosen) : chosen;
}

/**
 * Whether the results are out of date. Results for "open now" are valid until the next full hour. Other results that
 * depend on the time are valid until the next day.
 */
export function isOutdated(search: PlaceSearch, searchedAt = new Date(), city?: Place | null): boolean {
  const inputs = searchedInputs(search);
  if (inputs.openNow) return !dayjs().isSame(searchedAt, 'hour');
  const place = { location: inputs.location ?? city?.location };
  return dependsOnTime(inputs) && dayOf(new Date(), place) !== dayOf(searchedAt, place);
}

/** Returns the search with this main category or, without a `category`, for venues of all categories. */
export function chooseCategory(search: PlaceSearch, category?: string | null): PlaceSearch {
  return { ...search, filters: { ...search.filters, ...mainCategory(category), tags: [] } };
}

export function removeFilter(search: PlaceSearch, name: keyof PlaceSearchInputs): PlaceSearch {
  const { filters } = search;
  return { ...search, filters: { ...filters, [name]: Array.isArray(filters[name]) ? [] : null } };
}

const unfiltered = {
  categories: [],
  subCategories: [],
  tags: [],
  price: null,
  vibeFilter: null,
  outdoorArea: null,
  cuisine: null,
  dietryOption: null,
  dayFilter: null,
  openNow: null,
  openLate: null,
  studentDiscount: null,
  acceptWalkIns: false,
} satisfies PlaceSearchInputs;

/** Clears the sort order and the filters. Keeps the place to search in, the distance and the filter for rewards. */
export function clearFilters({ filters, around }: PlaceSearch): PlaceSearch {
  return { filters: { ...filters, ...unfiltered }, sort: null, around };
}

/** Whether there are filters to clear. */
export function isFiltered(filters: PlaceSearchInputs): boolean {
  return Object.keys(unfiltered).some((name) => isSet(filters[name as keyof PlaceSearchInputs]));
}

/**
 * Whether this is the search that the places tab starts with: without filters, sort order or a point to search around.
 */
export function isPlain({ filters, sort, around }: PlaceSearch): boolean {
  return !isFiltered(filters) && !filters.rewardVenue && !sort && !around;
}

/** Whether a filter is set. An empty list counts as not set. */
export const isSet = (filter: unknown) => (Array.isArray(filter) ? filter.length > 0 : !!filter);
