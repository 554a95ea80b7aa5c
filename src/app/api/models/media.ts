/** An uploaded video; it can be played once its state is "COMPLETED". */
export interface VideoAsset {
  key?: string | null;
  state?: string | null;
  duration?: number | null;
  thumbnail?: string | null;
  types?: string[] | null;
  updatedAt?: string | null;
}

export interface HighlightVideo {
  title?: string | null;
  /** The address of the video, without the file extension. */
  videoUrl?: string | null;
  thumbnail?: string | null;
  duration?: number | null;
  createdAt?: string | null;
  userId?: string | null;
  userName?: string | null;
  isInfluencer?: boolean | null;
}

/** A group of short videos, shown as one button. */
export interface Highlight {
  title?: string | null;
  image?: string | null;
  order?: number | null;
  highlights?: HighlightVideo[] | null;
}
