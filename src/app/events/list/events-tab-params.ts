import type { ParamMap } from '@angular/router';
import { pointOf, readParams } from 'app/shared/page/tab-address';
import type { EventSearch } from './event-search';

/** If one of these parameters changes, a new search starts. */
const searched = ['price', 'orderBy', 'category', 'subCategory', 'lat', 'lon', 'midpointsearch'] as const;

/** The query parameters of links to the events tab, such as a category to filter by. */
export type EventsTabParams = Partial<Record<(typeof searched)[number] | 'skipReload', string>>;

export const eventsTabParams = (query: ParamMap): EventsTabParams => readParams(query, [...searched, 'skipReload']);

/**
 * Whether to start a new search with the query parameters. Always true when the tab opens. Later, only if the
 * parameters have changed and don't contain `skipReload`.
 */
export function isNewSearch(params: EventsTabParams, before: EventsTabParams | undefined): boolean {
  if (!before || params.skipReload) return !before;
  return searched.some((name) => params[name] !== before[name]);
}

/** Applies the parameters to the search. */
export function searchByParams(search: EventSearch, params: EventsTabParams): EventSearch {
  const { category, subCategory, price } = params;
  return {
    ...search,
    categories: category ? [category] : [],
    subCategories: subCategory ? [subCategory] : [],
    price,
    around: pointOf(params),
  };
}
