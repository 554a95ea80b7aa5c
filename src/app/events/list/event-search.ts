import type { Location } from 'app/api/models/location';
import type { Place } from 'app/core/utils/helpers/place-clock';
import { type ActiveCity, cityToSearchIn, isArea, isAroundMe, isWebPlace } from 'app/location/city.model';
import { CategoryType } from 'app/search/categories/category-type';
import type { DateOption, SearchFilterValues } from 'app/search/search-filter-modal/search-filter-values';
import { dateWindow } from './date-window';
import type { EventSearchFilter } from './event-main.service';

/** The search of the events tab. */
export interface EventSearch {
  categories: string[];
  subCategories: string[];
  when: DateOption;
  /** The day that was chosen for "Custom". */
  date?: string | null;
  price?: string | null;
  /** The meeting point between friends, if the search is for events around it instead of in the city. */
  around?: Location | null;
}

export const anyDate = { when: 'All', date: null } satisfies Partial<EventSearch>;
export const unfiltered = { ...anyDate, categories: [], subCategories: [] } satisfies EventSearch;

const near = 7;
const far = 25;

/** Converts the search into the backend's filter. Options such as "Today" are converted into dates as of now. */
export function filterOf(search: EventSearch, city: ActiveCity): EventSearchFilter {
  const { categories, subCategories, price } = search;
  const where = search.around ? { city: null, location: search.around, km: near } : searchIn(city);
  const window = dateWindow(search.when, search.date, placeOfSearch(search, city));
  return { ...window, ...where, categories, subCategories, price };
}

/** The place whose time zone applies to "Today" or a chosen date. */
export const placeOfSearch = ({ around }: EventSearch, city: ActiveCity | null): Place | null =>
  around ? { location: around } : city;

/** The place to search in: a city, one of its areas, the user's surroundings, or a place from the map service. */
function searchIn(city: ActiveCity): Pick<EventSearchFilter, 'city' | 'location' | 'km'> {
  const isPoint = isAroundMe(city) || isWebPlace(city) || isArea(city);
  return {
    city: cityToSearchIn(city) ?? null,
    location: isPoint ? city.location : null,
    km: isPoint ? (isAroundMe(city) ? far : near) : null,
  };
}

/** The values with which the filter modal opens. */
export function filtersInForce({ categories, subCategories, when, date }: EventSearch, place: Place | null) {
  return {
    type: CategoryType.EVENT,
    selectedCategories: categories,
    selectedSubCategories: subCategories,
    currentDaySelected: when,
    customDate: date,
    place,
  };
}

/**
 * Applies the result of the filter modal to the search. The result contains a date only if the user has changed the
 * date.
 */
export function applyFilters(search: EventSearch, { categories, subCategories, dateData }: SearchFilterValues) {
  const date = dateData && {
    when: dateData.when,
    date: dateData.when === 'Custom' ? String(dateData.start) : null,
  };
  return { ...search, categories, subCategories: subCategories ?? [], ...date };
}

/** Returns the search, but without its date filter if the chosen dates are over. */
export function stillAhead(search: EventSearch, place: Place | null): EventSearch {
  const { end } = dateWindow(search.when, search.date, place);
  return end && new Date(end) < new Date() ? { ...search, ...anyDate } : search;
}
