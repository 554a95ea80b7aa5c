import type { FeaturedPlace } from 'app/api/models/discover';
import { translate } from 'app/core/language/texts';
import { isOver as isEventOver } from 'app/shared/event-dates/upcoming';

/** A promoted post with the data for its slide. */
export interface FeaturedPost extends FeaturedPlace {
  images?: string[] | null;
  /** The folder on the server that contains the pictures. */
  imageType?: 'events' | 'entities';
  /** The segments of the route that a tap opens. */
  deeplink?: string[];
}

/**
 * Adds the pictures of a post, and the route that opens on a tap. An event without pictures gets those of its venue.
 */
export function readyPost(post: FeaturedPlace): FeaturedPost {
  const { event, entity } = post;
  const deeplink = event ? ['event', event.id!] : entity && ['place', entity.id!];
  const venueImages = [event?.entity?.images, entity?.images].find((images) => images?.length);
  return {
    ...post,
    ...(deeplink && { deeplink }),
    ...(event?.images?.length
      ? { images: event.images, imageType: 'events' }
      : { images: venueImages, imageType: 'entities' }),
  };
}

/** The title and the subtitle of a post. If a text is missing, the post's event or venue provides it. */
export function postTexts({ event, entity, title, linkText, description }: FeaturedPost) {
  const subject = event ?? entity;
  const kind = event ? 'Event' : 'Place';
  return {
    title: title || subject?.title || (subject && translate(`DISCOVER.new${kind}`)),
    subtitle: linkText || description || (subject && translate(`DISCOVER.goTo${kind}`)),
  };
}

export const isOver = ({ event }: FeaturedPlace) => isEventOver(event ?? {});
