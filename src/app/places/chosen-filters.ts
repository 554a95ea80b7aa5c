import { todaysName } from 'app/core/utils/helpers/weekday';
import type { ActiveCity } from 'app/location/city.model';
import { CategoryType } from 'app/search/categories/category-type';
import { type PlaceSearch, type PlaceSearchInputs, sortBy } from 'app/search/places/place-search.model';
import type { SearchFilterValues } from 'app/search/search-filter-modal/search-filter-values';

/** What the filter modal starts with. */
export function filtersInForce({ filters, sort }: PlaceSearch, isLocationSearch: boolean) {
  const { dayFilter, price } = filters;
  return {
    type: CategoryType.ENTITY,
    selectedCategories: filters.categories ?? [],
    selectedSubCategories: filters.subCategories ?? [],
    selectedOrder: sort?.field,
    selectedPrice: price ? String(price) : null,
    selectedVibe: filters.vibeFilter?.type,
    selectedCuisine: filters.cuisine,
    selectedDietryOption: filters.dietryOption,
    acceptWalkIns: !!filters.acceptWalkIns,
    rewardVenue: filters.rewardVenue,
    outdoorArea: filters.outdoorArea,
    openLate: !!dayFilter,
    openNow: !!filters.openNow,
    distance: filters.km,
    hideDistanceFilter: !isLocationSearch,
  };
}

/** The search that the filter modal's answer asks for. */
export function applyFilters(
  { filters }: PlaceSearch,
  values: SearchFilterValues,
  city: ActiveCity | null | undefined,
): PlaceSearch {
  const { categories, subCategories, cuisine, dietryOption, rewardVenue, order, price, vibe } = values;
  const hasAreas = !!city && 'areas' in city && !!city.areas;
  return {
    filters: {
      ...filters,
      categories,
      subCategories: (categories.length && subCategories) || [],
      cuisine,
      dietryOption,
      rewardVenue,
      price: price === 'All' ? null : price,
      outdoorArea: !!values.outdoorArea,
      acceptWalkIns: !!values.acceptWalkIns,
      studentDiscount: null,
      // Only "Clear All" answers without an order.
      tags: order ? filters.tags : [],
      vibeFilter: vibe && vibe !== 'All' ? { day: todaysName(), type: vibe } : null,
      dayFilter: values.openLate ? { day: todaysName(), gte: 1, lte: 6, type: 'close' } : null,
      openNow: !!values.openNow && !values.openLate,
      km: values.distance || (hasAreas ? 25 : 2),
    },
    sort: order === 'score' ? null : sortBy(order ?? 'score'),
  };
}

/** Whether another time finds other venues. */
export const isTimed = ({ openNow, dayFilter, vibeFilter }: PlaceSearchInputs) =>
  !!(openNow || dayFilter || vibeFilter);

/** The same filters on the day that it is now. */
export function forToday({ filters, sort }: PlaceSearch): PlaceSearch {
  const { dayFilter, vibeFilter } = filters;
  const day = todaysName();
  return {
    filters: {
      ...filters,
      dayFilter: dayFilter && { ...dayFilter, day },
      vibeFilter: vibeFilter && { ...vibeFilter, day },
    },
    sort,
  };
}

/** Without a category all are searched. */
export function chooseCategory(search: PlaceSearch, category?: string | null): PlaceSearch {
  const categories = category ? [category] : [];
  return { ...search, filters: { ...search.filters, categories, subCategories: [], tags: [] } };
}

export function removeFilter({ filters, sort }: PlaceSearch, name: keyof PlaceSearchInputs): PlaceSearch {
  return { filters: { ...filters, [name]: Array.isArray(filters[name]) ? [] : null }, sort };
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

/** Leaves only where to look, and whether for rewards. */
export function clearFilters({ filters, sort }: PlaceSearch): PlaceSearch {
  return { filters: { ...filters, ...unfiltered }, sort: sort && sortBy('score') };
}

/** Whether there is anything to clear. */
export function isFiltered(filters: PlaceSearchInputs): boolean {
  return Object.keys(unfiltered).some((name) => isSet(filters[name as keyof PlaceSearchInputs]));
}

/** Whether the search finds what every user sees first. */
export function isPlain({ filters, sort }: PlaceSearch): boolean {
  return !isFiltered(filters) && !filters.rewardVenue && (sort?.field ?? 'score') === 'score';
}

/** An empty list of categories asks for all of them. */
export const isSet = (filter: unknown) => (Array.isArray(filter) ? filter.length > 0 : !!filter);
