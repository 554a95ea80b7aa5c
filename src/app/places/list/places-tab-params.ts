import type { ParamMap } from '@angular/router';
import { PlaceSortField } from 'app/api/enums/schema-enums';
import { type PlaceSearch, sortBy } from 'app/search/places/place-search.model';
import { pointOf, readParams } from 'app/shared/page/tab-address';
import { chooseCategory, clearFilters } from '../chosen-filters';

/** A change of one of these is a new search. */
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

/** A cuisine stays until an address names another kind of place. */
const namesKind = ({ category, subCategory, cuisine }: PlacesTabParams) => !!(category || subCategory || cuisine);

/**
 * Whether the parameters ask for another search than those before. The first ones always do, also when the tab has
 * written `skipReload` into its own address.
 */
export function isNewSearch(params: PlacesTabParams, before: PlacesTabParams | undefined): boolean {
  if (!before || params.skipReload) return !before;
  return searched.some((name) => params[name] !== before[name] && (name !== 'cuisine' || namesKind(params)));
}

/**
 * What the parameters make of the search so far. The second of two addresses in a row that name the same price or order,
 * or open places, takes that back; what the user has chosen in the tab stays in force.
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
    // The radius is that of the city in which the user has looked so far.
    around: point && { ...point, km: search.filters.km ?? null, city: params.city ?? null },
  };
}

function isSortField(name: string | undefined): name is PlaceSortField {
  return !!name && Object.hasOwn(PlaceSortField, name);
}
