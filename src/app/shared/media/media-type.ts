const partsOfVideoNames = ['webm', 'mp4', 'MP4', 'mov', 'entities/video-headers'];

/** Tells videos from pictures in a list of both; videos are records, or texts that look like one. */
export function mediaType(media: unknown): 'IMAGE' | 'VIDEO' {
  return typeof media === 'string' && !partsOfVideoNames.some((part) => media.includes(part)) ? 'IMAGE' : 'VIDEO';
}
