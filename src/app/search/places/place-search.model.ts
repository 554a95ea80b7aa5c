import type { PlaceSortField } from 'app/api/enums/schema-enums';
import type { Location } from 'app/api/models/location';
import type { PlaceFilter, PlaceSort } from 'app/api/models/search-inputs';

/**
 * What a screen wants to find, in the form that it keeps; the venue search makes the backend's filter of it. The day of
 * a filter may be "today".
 */
export interface PlaceSearchInputs extends Omit<PlaceFilter, 'accessToZelkTrovane'> {
  subCategories?: string[] | null;
  openNow?: boolean | null;
  openLate?: boolean | null;
  studentDiscount?: boolean | null;
}

/** The nearest and the cheapest come first, of everything else the highest. */
export function sortBy(field: PlaceSortField): PlaceSort {
  return { field, direction: field === 'location' || field === 'price' ? 'asc' : 'desc' };
}

/** Without a sort the nearest venues come first around a point, elsewhere the best. */
export interface PlaceSearch {
  filters: PlaceSearchInputs;
  sort: PlaceSort | null;
  /** A point of the map or between friends, in place of the city or area of the filters. */
  around?: Location | Midpoint | null;
}

/** A point between friends: how far around it to look, and in which city alone. */
export interface Midpoint extends Location {
  km: number | null;
  city: string | null;
}

export const isMidpoint = (point: PlaceSearch['around']): point is Midpoint => !!point && 'km' in point;

/** As far as we look around users at first. */
export const kmAroundUser = 3;

export const everything: PlaceSearch = {
  filters: { tags: [], categories: [], subCategories: [], km: kmAroundUser },
  sort: null,
};

const farAround = 100;

/** What the search asks for. Around a point of the map, that is all within reach, whatever its city. */
export function searchedInputs({ filters, around }: PlaceSearch): PlaceSearchInputs {
  if (!around) return filters;
  const { lat, lon } = around;
  const { km, city } = isMidpoint(around) ? around : { km: farAround, city: null };
  return { ...filters, city, area: null, location: { lat, lon }, km };
}

/** The same search, as far as `km` around the point between friends, else around the user. */
export function searchWithin(km: number, { filters, sort, around }: PlaceSearch): PlaceSearch {
  if (isMidpoint(around)) return { filters, sort, around: { ...around, km } };
  return { filters: { ...filters, km }, sort, around: null };
}
