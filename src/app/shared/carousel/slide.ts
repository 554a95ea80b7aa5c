import type { VideoAsset } from 'app/api/models/media';
import { mediaType } from '../media/media-type';

/** A picture. `type` is its storage folder, if it isn't the default one. */
export interface PictureSlide {
  image: string;
  type?: string | null;
}

export type Slide = PictureSlide | VideoAsset;

export const isPicture = (slide: Slide): slide is PictureSlide => 'image' in slide;

/** Converts an entry of a record's media list to a slide. A string is the file name of a picture or a video. */
export function toSlide(media: string | Slide): Slide {
  const slide = typeof media === 'string' ? { image: media } : media;
  if (!isPicture(slide)) return slide;
  // Check the extension, too: `mediaType` mistakes "remove.jpg" for a video, because the name contains "mov".
  const videoKey = mediaType(slide.image) === 'VIDEO' && /^(.+)\.(webm|mp4|mov)$/i.exec(slide.image)?.[1];
  return videoKey ? { key: videoKey } : slide;
}

/**
 * Returns the first `limit` slides of a new list, or all without a limit. `before` are the slides shown so far.
 */
export function visibleSlides(list: Slide[], limit?: number | null, before: Slide[] = []): Slide[] {
  // Keep the old slides if the new list is empty or begins with the same slide. New slides would load their pictures
  // again.
  if (!list.length || (before.length && source(list[0]) === source(before[0]))) return before;
  return limit ? list.slice(0, limit) : list;
}

const source = (slide: Slide) => (isPicture(slide) ? slide.image : slide.key);

/**
 * Returns the pictures for the full-screen gallery. If `videoLeads` is true, the first slide is a header video, which
 * the gallery leaves out.
 */
export function galleryPictures(list: Slide[], videoLeads: boolean): PictureSlide[] {
  return list.slice(videoLeads ? 1 : 0).filter(isPicture);
}

/**
 * Returns the picture to show until a video plays: the second slide if it is a picture, otherwise the first picture.
 */
export function stillPicture(list: Slide[]): PictureSlide | undefined {
  return [...list.slice(1, 2), ...list].find(isPicture);
}
