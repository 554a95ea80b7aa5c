/*
 * Answers the two event searches: each filters the stored records, sorts what is left and cuts out
 * one page.
 */
import { cutPage, type Page, type PageArguments, type SearchSort } from '../../graphql/lists.ts';
import type { Context } from '../../graphql/resolver.ts';
import type { StoredRecord } from '../../record-store.ts';
import { categoryTree } from '../categories/chosen.ts';
import { sorted } from '../shared/where.ts';
import { searchEvents, searchRepeatEvents, type EventsFilter, type RepeatEventsFilter } from './search.ts';

interface SearchInput<Filter> extends PageArguments {
  filter?: Filter | null;
  sort?: SearchSort | null;
}

export const operations = {
  searchElasticEvents({ input }: { input?: SearchInput<EventsFilter> | null }, { store }: Context): Page<StoredRecord> {
    // A missing or null input searches without filters. What remains after `filter` and `sort` are
    // the page arguments.
    const { filter, sort, ...page } = input ?? {};
    const found = searchEvents(store.all('Event'), filter ?? {}, categoryTree(store, 'EVENT'));
    // Sorting has to come before cutting, or only the page itself would be in order. By default,
    // events are sorted by `dateTime`, their start.
    return cutPage(sorted(found, sort ?? { field: 'dateTime' }, filter?.location), page);
  },

  searchElasticRepeatedEvents(
    { input }: { input?: SearchInput<RepeatEventsFilter> | null },
    { store }: Context,
  ): Page<StoredRecord> {
    const { filter, ...page } = input ?? {};
    const found = searchRepeatEvents(store.all('RepeatEvent'), filter ?? {}, categoryTree(store, 'EVENT'));
    return cutPage(sorted(found, null), page);
  },
};
