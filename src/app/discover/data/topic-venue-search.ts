import type { SearchPlacesInput } from 'app/api/models/search-inputs';
import { type ActiveCity, areaToSearchIn, cityToSearchIn } from 'app/location/city.model';
import { sortBy } from 'app/search/places/place-search.model';
import type { Topic } from './topic';

const kmAround = 10;

/**
 * The search for the venue that represents a topic: the best venue in the active city or, if the user searches around a
 * position instead, the nearest venue.
 */
export function topicVenueSearch(topic: Topic, city: ActiveCity | null): SearchPlacesInput {
  const { category, subCategory, tag, price, orderBy } = topic;
  const title = cityToSearchIn(city);
  const location = (!title && city?.location) || null;
  return {
    filter: {
      city: title ?? null,
      area: areaToSearchIn(city),
      location,
      km: location && kmAround,
      categories: [category, subCategory].filter((title) => !!title) as string[],
      tags: tag ? [tag] : [],
      price,
      accessToZelkTrovane: true,
    },
    sort: location ? sortBy('location') : { field: orderBy || 'score', direction: 'desc' },
    limit: 1,
    nextToken: null,
  };
}
