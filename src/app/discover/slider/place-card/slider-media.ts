import type { Entity } from 'app/api/models/entity';
import type { VideoAsset } from 'app/api/models/media';
import { type CardMedia, cardMedia } from 'app/search/places/card-media';

/** What fills a venue's slide: its video with the picture that stands in until it plays, or else up to two pictures. */
export function sliderMedia({ videoData, cardVideos, images }: Entity): CardMedia {
  const { type, items } = cardMedia({ images, cardVideos: videoData?.length ? pageVideos(videoData) : cardVideos });
  const video = items.find((item) => typeof item !== 'string');
  const pictures = items.filter((item) => typeof item === 'string');
  return { type, items: video ? [video, pictures[0]] : pictures.slice(0, 2) };
}

/** The first one counts: while it isn't ready, no other takes its place. Those cut for small cards are left out. */
function pageVideos(videos: VideoAsset[]): VideoAsset[] {
  return videos[0].state === 'COMPLETED' ? videos.filter(({ key }) => !key?.includes('entitycard')) : [];
}
