import type { VideoAsset } from 'app/api/models/media';
import { mediaType } from '../media/media-type';

/** A picture, perhaps from a folder of its own. */
export interface PictureSlide {
  image: string;
  type?: string | null;
}

export type Slide = PictureSlide | VideoAsset;

export const isPicture = (slide: Slide): slide is PictureSlide => 'image' in slide;

/** Lists hold pictures also by their key alone. */
export function toSlide(media: string | Slide): Slide {
  const slide = typeof media === 'string' ? { image: media } : media;
  if (!isPicture(slide)) return slide;
  // A picture's name may look like a video's; only a video's file can be played.
  const videoKey = mediaType(slide.image) === 'VIDEO' && /^(.+)\.(webm|mp4|mov)$/i.exec(slide.image)?.[1];
  return videoKey ? { key: videoKey } : slide;
}

/**
 * The slides of a list: as many as the limit lets in.
 * Another list that begins with the same one keeps them, and with them the pictures that are already there.
 */
export function visibleSlides(list: Slide[], limit?: number | null, before: Slide[] = []): Slide[] {
  if (!list.length || (before.length && source(list[0]) === source(before[0]))) return before;
  return limit ? list.slice(0, limit) : list;
}

const source = (slide: Slide) => (isPicture(slide) ? slide.image : slide.key);

/** The pictures that open full screen. */
export function galleryPictures(list: Slide[], videoLeads: boolean): PictureSlide[] {
  return list.slice(videoLeads ? 1 : 0).filter(isPicture);
}

/** The picture behind a video until it plays: the one after a leading video, else the first. */
export function stillPicture(list: Slide[]): PictureSlide | undefined {
  return [...list.slice(1, 2), ...list].find(isPicture);
}
