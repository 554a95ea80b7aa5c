/*
 * Answers the venue search: it separates filter and sort from the paging arguments, searches all
 * stored entities, and cuts one page from the sorted result. A missing input finds every active
 * venue.
 */
import { cutPage, type Page, type PageArguments, type SearchSort } from '../../graphql/lists.ts';
import type { Context } from '../../graphql/resolver.ts';
import type { RecordStore, StoredRecord } from '../../record-store.ts';
import { categoryTree } from '../categories/chosen.ts';
import { searchPlaces, type PlacesFilter, type Surroundings } from './search.ts';

interface SearchPlacesInput extends PageArguments {
  filter?: PlacesFilter | null;
  sort?: SearchSort | null;
}

export const operations = {
  searchElasticPlaces({ input }: { input?: SearchPlacesInput | null }, { store }: Context): Page<StoredRecord> {
    const { filter, sort, ...page } = input ?? {};
    return cutPage(searchPlaces(store.all('Entity'), filter ?? {}, sort, surroundings(store)), page);
  },
};

function surroundings(store: RecordStore): Surroundings {
  const rewards = store.all('SpecialOffer').filter(({ type, status }) => type === 'REWARD' && status === 'ACTIVE');
  return {
    categories: categoryTree(store, 'ENTITY'),
    // An offer with the `entityId` 'na' counts for all venues of its publisher, any other offer
    // only for the venue it names.
    hasReward: ({ id, publisherId }) =>
      rewards.some((offer) => offer.entityId === id || (offer.entityId === 'na' && offer.publisherId === publisherId)),
  };
}
