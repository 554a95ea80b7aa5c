import type { Podcast, VenueCategoryTopics } from 'app/api/models/discover';
import { wallClock } from 'app/core/utils/helpers/place-clock';
import { shuffle } from 'app/core/utils/helpers/random';
import type { VisitedCity } from 'app/location/visited-city';
import type { FeaturedPost } from './featured-post';

/** A topic on the home tab, such as a category of venues, an event or an offer, with the data for its card. */
export interface Topic extends VenueCategoryTopics {
  showNewBadge?: boolean;
  /** The folder on the server that contains the picture. Undefined until the picture is known. */
  imageType?: string;
  /** If the topic is an offer, the id of the offer's venue. */
  entityId?: string | null;
}

/** The topics to show in a city today, in its time zone. Pinned ones and those for certain weekdays come first. */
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

/** Like `filterVenueTopicsByCityAndDay`, but shuffles the topics first, so that every topic is shown at some time. */
export const mixedTopicsFor = <T extends VenueCategoryTopics>(topics: T[], city: VisitedCity | null) =>
  filterVenueTopicsByCityAndDay(shuffle([...topics]), city);

declare module 'app/core/store/slots' {
  interface ListSlots {
    featured: FeaturedPost;
    podcasts: Podcast;
    venueCategoryTopics: Topic;
  }
}
