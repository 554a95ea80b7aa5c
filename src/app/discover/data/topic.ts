import type { Podcast, VenueCategoryTopics } from 'app/api/models/discover';
import { wallClock } from 'app/core/utils/helpers/place-clock';
import { shuffle } from 'app/core/utils/helpers/random';
import type { VisitedCity } from 'app/location/visited-city';
import type { FeaturedPost } from './featured-post';

/** A topic with what its card shows. */
export interface Topic extends VenueCategoryTopics {
  showNewBadge?: boolean;
  /** The folder of the picture; nothing until it is known which picture the topic has. */
  imageType?: string;
  /** The venue of an offer. */
  entityId?: string | null;
}

/** The topics of a city on the weekday there: pinned ones and those of certain days come first. */
export function filterVenueTopicsByCityAndDay<T extends VenueCategoryTopics>(
  topics: T[],
  city: VisitedCity | null | undefined,
): T[] {
  const title = city?.title;
  const day = wallClock(city, new Date()).day();
  const isShown = ({ omittedCities, allowedCities, daysOfWeek }: T) =>
    !omittedCities?.includes(title!) &&
    (!allowedCities?.length || allowedCities.includes(title!)) &&
    (!daysOfWeek?.length || daysOfWeek.includes(day));
  const isFirst = ({ pinToTop, daysOfWeek }: T) => !!pinToTop || !!daysOfWeek?.length;
  const shown = title ? topics.filter(isShown) : topics;
  return [...shown.filter(isFirst), ...shown.filter((topic) => !isFirst(topic))];
}

/** Another order for each reading, so that every topic has its turn. */
export const mixedTopicsFor = <T extends VenueCategoryTopics>(topics: T[], city: VisitedCity | null) =>
  filterVenueTopicsByCityAndDay(shuffle([...topics]), city);

declare module 'app/core/store/slots' {
  interface ListSlots {
    featured: FeaturedPost;
    podcasts: Podcast;
    venueCategoryTopics: Topic;
  }
}
