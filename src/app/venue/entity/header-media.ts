import type { Entity } from 'app/api/models/entity';
import type { VideoAsset } from 'app/api/models/media';
import { defaultPicture } from 'app/search/places/card-media';

export interface HeaderMedia {
  /** The folder on the server that contains the pictures. */
  imagePrefixType: 'entities' | 'categories';
  pictures: string[];
  /** Videos, shown before the pictures. */
  videos: VideoAsset[];
}

/**
 * Returns the pictures and videos of a venue. Without pictures, `categoryImage` finds the one of the venue's
 * category.
 */
export function headerMedia(
  { images, categories, videoData }: Entity,
  categoryImage: (title: string) => string | null | undefined,
): HeaderMedia {
  const areReady = videoData?.[0]?.state === 'COMPLETED';
  const videos = areReady
    ? videoData.filter(({ key, state }) => state === 'COMPLETED' && !key?.includes('entitycard'))
    : [];
  if (images?.length) return { imagePrefixType: 'entities', pictures: images, videos };
  const standIn = categories?.[0] && categoryImage(categories[0]);
  return { imagePrefixType: 'categories', pictures: [standIn || defaultPicture], videos };
}
