import type { ParamMap } from '@angular/router';
import { PlaceSortField } from 'app/api/enums/schema-enums';
import type { Location } from 'app/api/models/location';
import { type PlaceSearch, sortBy } from 'app/search/places/place-search.model';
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

/** An empty parameter counts as absent. */
export function placesTabParams(query: ParamMap): PlacesTabParams {
  return Object.fromEntries([...searched, ...others].map((name) => [name, query.get(name) || undefined]));
}

/**
 * Whether the parameters ask for another search than those before. The first ones always do, also when the tab has
 * written `skipReload` into its own address. A cuisine that is no longer named stays.
 */
export function isNewSearch(params: PlacesTabParams, before: PlacesTabParams | undefined): boolean {
  if (!before || params.skipReload) return !before;
  return searched.some((name) => params[name] !== before[name] && (name !== 'cuisine' || params.cuisine));
}

/** The point between friends to search around. */
export function pointOf({ lat, lon }: PlacesTabParams): Location | null {
  const point = { lat: Number(lat), lon: Number(lon) };
  return isNaN(point.lat) || isNaN(point.lon) ? null : point;
}

/** What the parameters make of the search so far. */
export function searchByParams(search: PlaceSearch, params: PlacesTabParams): PlaceSearch {
  const { price, orderBy, category, subCategory, cuisine, tag } = params;
  const point = pointOf(params);
  const isNewCategory = category && category !== search.filters.categories?.[0];
  const filters = tag
    ? { ...clearFilters(search).filters, tags: [tag] }
    : {
        ...(isNewCategory ? chooseCategory(search, category) : search).filters,
        tags: [],
        categories: category ? [category] : [],
        ...((category || subCategory) && { subCategories: subCategory ? [subCategory] : [] }),
        ...(cuisine && { cuisine }),
      };
  return {
    filters: {
      ...filters,
      price: price && price !== filters.price ? price : null,
      outdoorArea: !!params.outdoorArea,
      ...(params.openNow && { openNow: !filters.openNow, dayFilter: null }),
      ...(point && { location: point, city: params.city ?? null }),
    },
    sort: point ? sortBy('location') : isSortField(orderBy) && orderBy !== search.sort?.field ? sortBy(orderBy) : null,
  };
}

function isSortField(name: string | undefined): name is PlaceSortField {
  return !!name && Object.hasOwn(PlaceSortField, name);
}
