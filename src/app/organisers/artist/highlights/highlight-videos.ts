import type { Highlight } from 'app/api/models/media';

/** The addresses of a group's videos, without an extension: there are two files of each. */
export const videosOf = ({ highlights }: Highlight): string[] =>
  (highlights ?? []).flatMap(({ videoUrl }) => videoUrl || []);
