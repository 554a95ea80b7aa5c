import type { PlaceSortField } from 'app/api/enums/schema-enums';
import type { Location } from 'app/api/models/location';
import type { PlaceFilter, PlaceSort } from 'app/api/models/search-inputs';

/**
 * The filters of a screen's search for venues. `placeFilter` turns them into the backend's filter. A filter for a
 * weekday may contain "today" instead.
 */
export interface PlaceSearchInputs extends Omit<PlaceFilter, 'accessToZelkTrovane'> {
  subCategories?: string[] | null;
  openNow?: boolean | null;
  openLate?: boolean | null;
  studentDiscount?: boolean | null;
}

/**
 * The sort order for a field: the nearest or the cheapest venues first, and for other fields the highest value first.
 */
export function sortBy(field: PlaceSortField): PlaceSort {
  return { field, direction: field === 'location' || field === 'price' ? 'asc' : 'desc' };
}

/**
 * A search for venues. Without `sort`, a search around a point shows the nearest venues first, and any other search the
 * venues with the highest score.
 */
export interface PlaceSearch {
  filters: PlaceSearchInputs;
  sort: PlaceSort | null;
  /**
   * The point to search around, if any: a point on the map or the midpoint between friends. It replaces the city and
   * area of the filters.
   */
  around?: Location | Midpoint | null;
}

/** The midpoint between friends. `km` is the radius to search; `city` limits the search to that city. */
export interface Midpoint extends Location {
  km: number | null;
  city: string | null;
}

export const isMidpoint = (point: PlaceSearch['around']): point is Midpoint => !!point && 'km' in point;

/** In kilometres. The first search around the user has this radius. */
export const kmAroundUser = 3;

export const everything: PlaceSearch = {
  filters: { tags: [], categories: [], subCategories: [], km: kmAroundUser },
  sort: null,
};

const farAround = 100;

/**
 * The filters to send to the backend. If the search is around a point (`around`), this point replaces the city and
 * area.
 */
export function searchedInputs({ filters, around }: PlaceSearch): PlaceSearchInputs {
  if (!around) return filters;
  const { lat, lon } = around;
  // Around a point on the map, find venues of any city.
  const { km, city } = isMidpoint(around) ? around : { km: farAround, city: null };
  return { ...filters, city, area: null, location: { lat, lon }, km };
}

/** The same search with the radius `km`, around the midpoint between friends or else around the user. */
export function searchWithin(km: number, { filters, sort, around }: PlaceSearch): PlaceSearch {
  if (isMidpoint(around)) return { filters, sort, around: { ...around, km } };
  return { filters: { ...filters, km }, sort, around: null };
}
