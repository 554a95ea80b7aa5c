import type { Highlight } from 'app/api/models/media';

/** The addresses of a group's videos, without an extension, since there is a file for each of two formats. */
export const videosOf = ({ highlights }: Highlight): string[] =>
  (highlights ?? []).flatMap(({ videoUrl }) => videoUrl || []);
