import type { Highlight } from 'app/api/models/media';

/** The addresses of a group's videos, each without the extension of its two forms. */
export const videosOf = ({ highlights }: Highlight): string[] =>
  (highlights ?? []).flatMap(({ videoUrl }) => videoUrl || []);
