import type { PlaceSearch } from 'app/search/places/place-search.model';
import type { SearchFilterValues } from 'app/search/search-filter-modal/search-filter-values';
import { applyFilters } from '../chosen-filters';

/** As in the places tab, but the map says how far to look, and counts midnight itself as late. */
export function applyMapFilters(search: PlaceSearch, values: SearchFilterValues): PlaceSearch {
  const { filters, sort } = applyFilters(search, values, null);
  const dayFilter = values.openLate ? { ...filters.dayFilter!, gte: 0 } : filters.dayFilter;
  return { filters: { ...filters, dayFilter, km: search.filters.km }, sort };
}

export function removeCategory({ filters, sort }: PlaceSearch, title: string): PlaceSearch {
  const others = (titles?: string[] | null) => titles?.filter((other) => other !== title);
  const { categories, subCategories } = filters;
  return { filters: { ...filters, categories: others(categories), subCategories: others(subCategories) }, sort };
}
