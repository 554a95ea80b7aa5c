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
  /** The point of the map around which the user searches, instead of in the city or area of the filters. */
  around?: Location | null;
}

export const everything: PlaceSearch = {
  filters: { tags: [], categories: [], subCategories: [], km: 5 },
  sort: null,
};

const farAround = 100;

/** What the search asks for. Around a point of the map, that is all within reach, whatever its city. */
export function searchedInputs({ filters, around }: PlaceSearch): PlaceSearchInputs {
  return around ? { ...filters, city: null, area: null, location: around, km: farAround } : filters;
}
