import type { ParamMap } from '@angular/router';
import { pointOf, readParams } from 'app/shared/page/tab-address';
import type { EventSearch } from './event-search';

/** A change of one of these parameters is a new search. */
const searched = ['price', 'orderBy', 'category', 'subCategory', 'lat', 'lon', 'midpointsearch'] as const;

/** The query parameters with which other screens open the events tab already filtered. */
export type EventsTabParams = Partial<Record<(typeof searched)[number] | 'skipReload', string>>;

export const eventsTabParams = (query: ParamMap): EventsTabParams => readParams(query, [...searched, 'skipReload']);

/** The first parameters always ask for something new, also when the tab has written `skipReload` into its address. */
export function isNewSearch(params: EventsTabParams, before: EventsTabParams | undefined): boolean {
  if (!before || params.skipReload) return !before;
  return searched.some((name) => params[name] !== before[name]);
}

/** What the parameters make of the search so far. */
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
