import type { Podcast, VenueCategoryTopics } from 'app/api/models/discover';
import { shuffle } from 'app/core/utils/helpers/random';
import type { FeaturedPost } from './featured-post';

/** A topic with what its card shows. */
export interface Topic extends VenueCategoryTopics {
  showNewBadge?: boolean;
  /** The folder of the picture; nothing until it is known which picture the topic has. */
  imageType?: string;
  /** The venue of an offer. */
  entityId?: string | null;
}

/** The topics of a city on a weekday, from 0 for Sunday: pinned ones and those of certain days come first. */
export function filterVenueTopicsByCityAndDay<T extends VenueCategoryTopics>(
  topics: T[],
  city: string | null | undefined,
  day = new Date().getDay(),
): T[] {
  const isShown = ({ omittedCities, allowedCities, daysOfWeek }: T) =>
    !omittedCities?.includes(city!) &&
    (!allowedCities?.length || allowedCities.includes(city!)) &&
    (!daysOfWeek?.length || daysOfWeek.includes(day));
  const isFirst = ({ pinToTop, daysOfWeek }: T) => !!pinToTop || !!daysOfWeek?.length;
  const shown = city ? topics.filter(isShown) : topics;
  return [...shown.filter(isFirst), ...shown.filter((topic) => !isFirst(topic))];
}

/** Another order for each reading, so that every topic has its turn. */
export const mixedTopicsFor = <T extends VenueCategoryTopics>(topics: T[], city: string | null | undefined) =>
  filterVenueTopicsByCityAndDay(shuffle([...topics]), city);

declare module 'app/core/store/slots' {
  interface ListSlots {
    featured: FeaturedPost;
    podcasts: Podcast;
    venueCategoryTopics: Topic;
  }
}
