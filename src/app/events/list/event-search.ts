import type { Location } from 'app/api/models/location';
import type { Place } from 'app/core/utils/helpers/place-clock';
import { type ActiveCity, cityToSearchIn, isArea, isAroundMe, isWebPlace } from 'app/location/city.model';
import { CategoryType } from 'app/search/categories/category-type';
import type { DateOption, SearchFilterValues } from 'app/search/search-filter-modal/search-filter-values';
import { dateWindow } from './date-window';
import type { EventSearchFilter } from './event-main.service';

/** What the events tab looks for. */
export interface EventSearch {
  categories: string[];
  subCategories: string[];
  when: DateOption;
  /** The day that was picked for "Custom". */
  date?: string | null;
  price?: string | null;
  /** A point between friends, in place of the city. */
  around?: Location | null;
}

export const anyDate = { when: 'All', date: null } satisfies Partial<EventSearch>;
export const unfiltered = { ...anyDate, categories: [], subCategories: [] } satisfies EventSearch;

const near = 7;
const far = 25;

/** What the search asks the backend for at this moment. */
export function filterOf(search: EventSearch, city: ActiveCity): EventSearchFilter {
  const { categories, subCategories, price } = search;
  const where = search.around ? { city: null, location: search.around, km: near } : searchIn(city);
  const window = dateWindow(search.when, search.date, placeOfSearch(search, city));
  return { ...window, ...where, categories, subCategories, price };
}

/** The place whose days are meant by "Today" or by a date. */
export const placeOfSearch = ({ around }: EventSearch, city: ActiveCity | null): Place | null =>
  around ? { location: around } : city;

/** Where to look for the events of a city, of one of its areas, of a place from the web or around the user. */
function searchIn(city: ActiveCity): Pick<EventSearchFilter, 'city' | 'location' | 'km'> {
  const isPoint = isAroundMe(city) || isWebPlace(city) || isArea(city);
  return {
    city: cityToSearchIn(city) ?? null,
    location: isPoint ? city.location : null,
    km: isPoint ? (isAroundMe(city) ? far : near) : null,
  };
}

/** What the filter modal starts with. */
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

/** The search that the filter modal's answer asks for. It tells the date only when another one was chosen. */
export function applyFilters(search: EventSearch, { categories, subCategories, dateData }: SearchFilterValues) {
  const date = dateData && {
    when: dateData.when,
    date: dateData.when === 'Custom' ? String(dateData.start) : null,
  };
  return { ...search, categories, subCategories: subCategories ?? [], ...date };
}

/** The same search at a later time, when the date that was picked may be over. */
export function stillAhead(search: EventSearch, place: Place | null): EventSearch {
  const { end } = dateWindow(search.when, search.date, place);
  return end && new Date(end) < new Date() ? { ...search, ...anyDate } : search;
}
