import type { PlaceSortField } from 'app/api/enums/schema-enums';
import { type PlaceSearch, sortBy } from 'app/search/places/place-search.model';
import type { Topic } from '../data/topic';

export const isOnSlider = ({ type, sliderTopic }: Topic) => type === 'topic' && !!sliderTopic;

export const nameOf = ({ shortTitle, title, category, price }: Topic) => shortTitle || title || category || price;

/** The search for the venues of a topic. */
export function searchForTopic({ filters, around }: PlaceSearch, topic: Topic): PlaceSearch {
  const { category, subCategory, price, tag, orderBy } = topic;
  return {
    filters: {
      ...filters,
      categories: category ? [category] : [],
      subCategories: subCategory ? [subCategory] : [],
      price: price != null && price >= 0 ? String(price) : null,
      tags: tag ? [tag] : [],
    },
    sort: orderBy ? sortBy(orderBy as PlaceSortField) : null,
    around,
  };
}

/**
 * Whether the current search is the one for this topic. If the topic has a tag, the categories aren't compared, since a
 * link with a tag searches in all categories.
 */
export function isSearched(topic: Topic, { filters, sort }: PlaceSearch): boolean {
  const { category, subCategory, price, tag, orderBy } = topic;
  const isSame = (wanted: unknown, found: unknown) => String(wanted ?? '') === String(found ?? '');
  return (
    isSame(tag, filters.tags?.[0]) &&
    (!!tag || (isSame(category, filters.categories?.[0]) && isSame(subCategory, filters.subCategories?.[0]))) &&
    isSame(price, filters.price) &&
    isSame(orderBy || 'score', sort?.field ?? 'score')
  );
}
