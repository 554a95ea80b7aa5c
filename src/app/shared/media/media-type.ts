const partsOfVideoNames = ['webm', 'mp4', 'MP4', 'mov', 'entities/video-headers'];

/**
 * Tells videos from pictures in a list of both. A video is a record, or a string that contains a part such as "mp4".
 */
export function mediaType(media: unknown): 'IMAGE' | 'VIDEO' {
  return typeof media === 'string' && !partsOfVideoNames.some((part) => media.includes(part)) ? 'IMAGE' : 'VIDEO';
}
