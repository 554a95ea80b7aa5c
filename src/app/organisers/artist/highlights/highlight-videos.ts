import type { Highlight } from 'app/api/models/media';

/** The URLs of a highlight's videos, without the file extension, since each video exists in two formats. */
export const videosOf = ({ highlights }: Highlight): string[] =>
  (highlights ?? []).flatMap(({ videoUrl }) => videoUrl || []);
