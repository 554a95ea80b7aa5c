import type { VideoAsset } from 'app/api/models/media';
import { type CardMedia, cardMedia } from 'app/search/places/card-media';
import type { ListedPlace } from 'app/search/places/listed-place';

/**
 * The media of a venue's slide: a video with the picture that is shown until it plays, or else up to two pictures.
 */
interface SliderMedia {
  video?: VideoAsset;
  pictures: string[];
  /** The folder on the server that contains the pictures. */
  type: CardMedia['type'];
}

export function sliderMedia({ videoData, cardVideos, cardImages, images }: ListedPlace): SliderMedia {
  const { type, items } = cardMedia({ images, cardVideos: videoData?.length ? pageVideos(videoData) : cardVideos });
  const video = items.find((item) => typeof item !== 'string');
  const ofCategory = type === 'categories' && cardImages;
  const pictures = ofCategory || items.filter((item) => typeof item === 'string');
  return { video, pictures: pictures.slice(0, video ? 1 : 2), type };
}

/**
 * The videos for the slide, without the versions made for small cards. Empty if the first video isn't ready to be
 * played.
 */
function pageVideos(videos: VideoAsset[]): VideoAsset[] {
  return videos[0].state === 'COMPLETED' ? videos.filter(({ key }) => !key?.includes('entitycard')) : [];
}
