import type { Entity } from 'app/api/models/entity';
import type { VideoAsset } from 'app/api/models/media';

export interface CardMedia {
  /** The folder on the server that contains the pictures. */
  type: 'entities' | 'categories';
  items: (VideoAsset | string)[];
}

/** The default picture, for venues without pictures. */
export const defaultPicture = 'Dezodidavezed-1620934984927.jpeg';

/** A venue's videos that are ready to play, then its pictures or the default picture. */
export function cardMedia({ cardVideos, images }: Entity): CardMedia {
  const videos = cardVideos?.filter(({ state }) => state === 'COMPLETED') ?? [];
  return images?.length
    ? { type: 'entities', items: [...videos, ...images] }
    : { type: 'categories', items: [...videos, defaultPicture] };
}
