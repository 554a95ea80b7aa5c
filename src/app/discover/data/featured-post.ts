import type { FeaturedPlace } from 'app/api/models/discover';

/** A post with what its slide shows. */
export interface FeaturedPost extends FeaturedPlace {
  images?: string[] | null;
  /** The folder of the pictures. */
  imageType?: 'events' | 'entities';
  /** Where a tap leads, by its segments. */
  deeplink?: string[];
}

/** Whoever wrote the post may have left out the texts, and the event its pictures. */
export function readyPost(post: FeaturedPlace): FeaturedPost {
  const { event, entity, description } = post;
  const subject = event
    ? { deeplink: ['event', event.id!], title: event.title || 'New event', linkText: 'Go to event' }
    : entity && { deeplink: ['place', entity.id!], title: entity.title || 'A new place', linkText: 'See this place' };
  const venueImages = [event?.entity?.images, entity?.images].find((images) => images?.length);
  return {
    ...post,
    ...subject,
    ...(event?.images?.length
      ? { images: event.images, imageType: 'events' }
      : { images: venueImages, imageType: 'entities' }),
    ...(post.title && { title: post.title }),
    ...((post.linkText || description) && { linkText: post.linkText || description }),
  };
}

export function isOver({ event }: FeaturedPlace, now = new Date()): boolean {
  return !!event?.endDate && new Date(event.endDate) < now;
}
