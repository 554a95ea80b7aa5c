/*
 * Reads all demo videos into memory when the module is loaded and answers from there, so a file
 * added later is found only after a restart.
 */
import { globSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import type { Reply } from '../http.ts';

const files = new Map(
  globSync(join(import.meta.dirname, 'videos/*')).map((file) => [basename(file), readFileSync(file)]),
);

/** Returns a demo video, or the part that the `range` header requests. */
export function findVideo(name: string, range?: string): Reply | undefined {
  const video = files.get(name);
  if (!video) return undefined;
  const headers = { 'content-type': `video/${name.split('.').pop()}`, 'accept-ranges': 'bytes' };
  // Other forms of the header, such as `bytes=-500` or several ranges, don't match and get the
  // whole video.
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(range ?? '') ?? [];
  if (!from) return { headers, body: video };

  // Both ends are inclusive. For a video of 1000 bytes, `bytes=900-` gives 900 to 999, while
  // `bytes=1000-` starts after the last byte and gets a 416.
  const [start, end] = [Number(from), Math.min(Number(to || Infinity), video.length - 1)];
  if (start > end) return { status: 416, headers: { 'content-range': `bytes */${video.length}` } };
  return {
    status: 206,
    headers: { ...headers, 'content-range': `bytes ${start}-${end}/${video.length}` },
    body: video.subarray(start, end + 1),
  };
}
