import type { ParamMap } from '@angular/router';
import { PlaceSortField } from 'app/api/enums/schema-enums';
import { type PlaceSearch, sortBy } from 'app/search/places/place-search.model';
import { pointOf, readParams } from 'app/shared/page/tab-address';
import { chooseCategory, clearFilters } from '../chosen-filters';

/** A change of one of these parameters starts a new search. */
const searched = [
  'price',
  'orderBy',
  'category',
  'subCategory',
  'cuisine',
  'tag',
  'openNow',
  'outdoorArea',
  'lat',
  'lon',
  'midpointsearch',
  'city',
] as const;
const others = ['preloadVenues', 'openMap', 'skipReload'] as const;

/** The query parameters with which other screens open the places tab already filtered. */
export type PlacesTabParams = Partial<Record<(typeof searched | typeof others)[number], string>>;

export function placesTabParams(query: ParamMap): PlacesTabParams {
  return readParams(query, [...searched, ...others]);
}

/** Whether the URL names a category, sub-category or cuisine. If not, the cuisine of the last search stays. */
const namesKind = ({ category, subCategory, cuisine }: PlacesTabParams) => !!(category || subCategory || cuisine);

/**
 * Whether the URL's parameters start a new search. The first parameters always do. Later ones don't if they contain
 * `skipReload`.
 */
export function isNewSearch(params: PlacesTabParams, before: PlacesTabParams | undefined): boolean {
  if (!before || params.skipReload) return !before;
  return searched.some((name) => params[name] !== before[name] && (name !== 'cuisine' || namesKind(params)));
}

/**
 * Applies the URL's parameters to the search. Price, sort order and `openNow` work like toggles: if two URLs in a row
 * contain the same value, the second one removes it. A value that the user has chosen in the tab isn't removed.
 */
export function searchByParams(
  search: PlaceSearch,
  params: PlacesTabParams,
  before: PlacesTabParams = {},
): PlaceSearch {
  const { price, orderBy, category, subCategory, cuisine, tag } = params;
  const isSameOrder = orderBy === before.orderBy && orderBy === search.sort?.field;
  const point = pointOf(params);
  const filters = tag
    ? { ...clearFilters(search).filters, tags: [tag] }
    : {
        ...chooseCategory(search, category).filters,
        subCategories: subCategory ? [subCategory] : [],
        ...(namesKind(params) && { cuisine }),
      };
  return {
    filters: {
      ...filters,
      price: price && !(price === before.price && price === filters.price) ? price : null,
      outdoorArea: !!params.outdoorArea,
      ...(params.openNow && { openNow: !(before.openNow && filters.openNow), dayFilter: null }),
    },
    sort: point ? sortBy('location') : isSortField(orderBy) && !isSameOrder ? sortBy(orderBy) : null,
    // Search around the point with the same radius as in the last search.
    around: point && { ...point, km: search.filters.km ?? null, city: params.city ?? null },
  };
}

function isSortField(name: string | undefined): name is PlaceSortField {
  return !!name && Object.hasOwn(PlaceSortField, name);
}
