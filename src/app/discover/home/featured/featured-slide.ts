import { translate } from 'app/core/language/texts';
import { type FeaturedPost, postTexts } from 'app/discover/data/featured-post';
import type { Topic } from 'app/discover/data/topic';
import type { ActiveCity } from 'app/location/city.model';
import { isAroundMe } from 'app/location/city.model';
import { pictureAddress } from 'app/shared/media/media-address';

/**
 * A slide with its texts, and the post or topic that it opens. The spotlight slide has neither a post nor a topic: it
 * opens the trending venues.
 */
export interface FeaturedSlide {
  id: string;
  title?: string | null;
  subtitle?: string | null;
  /** The picture's address. Null without a picture, undefined until the picture is known. */
  picture?: string | null;
  isNew?: boolean;
  post?: FeaturedPost;
  topic?: Topic;
}

const pictureSize = 700;
const week = 7 * 24 * 60 * 60 * 1000;

/**
 * Puts the slides in order: first the most important topics, then the spotlight slide, the promoted posts, and the
 * other topics.
 */
export function featuredSlides(posts: FeaturedPost[], topics: Topic[], trendingTopic: FeaturedSlide): FeaturedSlide[] {
  const titled = topics.filter(({ title }) => title);
  const pinnedTopics = titled.filter(({ pinToTop }) => pinToTop);
  const others = titled.filter(({ pinToTop }) => !pinToTop);
  const placesSliderTopics = others.filter(({ type, sliderTopic }) => type === 'topic' && sliderTopic);
  const standardTopics = others.filter(({ type, sliderTopic }) => type === 'topic' && !sliderTopic);
  const promotedVenuesAndEvents = others.filter(({ type }) => type !== 'topic');
  return [
    ...pinnedTopics.slice(0, 5).map(topicSlide),
    ...placesSliderTopics.slice(0, 3).map(topicSlide),
    ...(topics.length ? [trendingTopic] : []),
    ...posts.map(postSlide),
    ...promotedVenuesAndEvents.slice(0, 4).map(topicSlide),
    ...standardTopics.slice(0, 4).map(topicSlide),
  ];
}

/** The slide that opens the trending venues. It is marked as new if the user hasn't seen them for a week. */
export function spotlightSlide(city: ActiveCity | null | undefined, lastSeen: string | null): FeaturedSlide {
  const text = city
    ? isAroundMe(city)
      ? 'DISCOVER.spotlightAround'
      : 'DISCOVER.spotlightIn'
    : 'DISCOVER.spotlightText';
  return {
    id: 'spotlight',
    title: translate('DISCOVER.spotlight'),
    subtitle: translate(text, { city: city?.title }),
    picture: null,
    isNew: !lastSeen || Date.parse(lastSeen) < Date.now() - week,
  };
}

/**
 * Finds the visible slide among the updated slides, and returns its new index. If the slide was removed, returns its
 * old index or, if there are too few slides now, the last index.
 */
export function frontAmong(fresh: FeaturedSlide[], before: FeaturedSlide[], front: number): number {
  const place = fresh.findIndex(({ id }) => id === before[front]?.id);
  return place < 0 ? Math.max(0, Math.min(front, fresh.length - 1)) : place;
}

function topicSlide(topic: Topic): FeaturedSlide {
  const { id, title, subtitle, image, imageType, showNewBadge } = topic;
  const picture = imageType && pictureAddress(image, imageType, pictureSize);
  return { id: id!, title, subtitle, picture, isNew: showNewBadge, topic };
}

function postSlide(post: FeaturedPost): FeaturedSlide {
  const { id, images, imageType = 'entities' } = post;
  return { id: id!, ...postTexts(post), picture: pictureAddress(images?.[0], imageType, pictureSize), post };
}
