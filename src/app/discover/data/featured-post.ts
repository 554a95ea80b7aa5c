import type { FeaturedPlace } from 'app/api/models/discover';
import { translate } from 'app/core/language/texts';
import { isOver as isEventOver } from 'app/shared/event-dates/upcoming';

/** A post with what its slide shows. */
export interface FeaturedPost extends FeaturedPlace {
  images?: string[] | null;
  /** The folder of the pictures. */
  imageType?: 'events' | 'entities';
  /** Where a tap leads, by its segments. */
  deeplink?: string[];
}

/** Whoever wrote the post may have left out where it leads, and the event its pictures. */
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

/** What a post says. Where its author has left that out, its event or venue tells it. */
export function postTexts({ event, entity, title, linkText, description }: FeaturedPost) {
  const subject = event ?? entity;
  const kind = event ? 'Event' : 'Place';
  return {
    title: title || subject?.title || (subject && translate(`DISCOVER.new${kind}`)),
    subtitle: linkText || description || (subject && translate(`DISCOVER.goTo${kind}`)),
  };
}

export const isOver = ({ event }: FeaturedPlace) => isEventOver(event ?? {});
