import type { PlaceSortField } from 'app/api/enums/schema-enums';
import type { PlaceFilter, PlaceSort } from 'app/api/models/search-inputs';

/** What a screen wants to find, in the form that it keeps; the venue search makes the backend's filter of it. */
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

/** Without a sort the best venues come first. */
export interface PlaceSearch {
  filters: PlaceSearchInputs;
  sort: PlaceSort | null;
}
