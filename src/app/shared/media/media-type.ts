const partsOfVideoNames = ['webm', 'mp4', 'MP4', 'mov', 'entities/video-headers'];

/**
 * Whether an entry of a media list is a picture or a video. A video is an object, or a file name that contains a part
 * such as "mp4".
 */
export function mediaType(media: unknown): 'IMAGE' | 'VIDEO' {
  return typeof media === 'string' && !partsOfVideoNames.some((part) => media.includes(part)) ? 'IMAGE' : 'VIDEO';
}
