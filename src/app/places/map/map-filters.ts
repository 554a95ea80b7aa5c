import type { PlaceSearch } from 'app/search/places/place-search.model';
import type { SearchFilterValues } from 'app/search/search-filter-modal/search-filter-values';
import { applyFilters } from '../chosen-filters';

/**
 * Applies the filter modal's result to the map's search. Unlike in the places tab, the point to search around stays,
 * and "open late" includes venues that close at midnight.
 */
export function applyMapFilters(search: PlaceSearch, values: SearchFilterValues): PlaceSearch {
  const { filters, sort } = applyFilters(search, values, false);
  const dayFilter = values.openLate ? { ...filters.dayFilter!, gte: 0 } : filters.dayFilter;
  return { filters: { ...filters, dayFilter }, sort, around: search.around };
}

export function removeCategory(search: PlaceSearch, title: string): PlaceSearch {
  const others = (titles?: string[] | null) => titles?.filter((other) => other !== title);
  const { categories, subCategories } = search.filters;
  return {
    ...search,
    filters: { ...search.filters, categories: others(categories), subCategories: others(subCategories) },
  };
}
