import { setTimeout as wait } from 'node:timers/promises';
import { notFound, type Door, type Reply } from '../http.ts';
import type { RecordStore } from '../record-store.ts';
import { menuCard } from './menu-card.ts';
import { drawPicture } from './pictures.ts';
import { findUpload, mediaPath } from './uploads.ts';
import { findVideo } from './videos.ts';

const cached = { 'cache-control': 'public, max-age=604800' };

/**
 * Serves `/public/<folder>/<size>/<key>`: an uploaded file, else a demo picture. The size is optional, and videos
 * have no folder. Keys that begin with "slow-" are delayed, to show how a screen looks while it loads.
 */
export function mediaDoor(store: RecordStore, options: { labels?: boolean; delay?: number } = {}): Door {
  return async ({ path, headers }) => {
    const video = findVideo(path.slice('/public/'.length), headers.range);
    if (video) return video;
    const [, folder, size, key] = /^\/public\/([^/]+)\/(?:(\d+)\/)?(.+)$/.exec(path) ?? [];
    if (!key) return notFound;

    const name = mediaPath(key);
    if (name.startsWith('slow-')) await wait(options.delay);
    return findUpload(store, mediaPath(`${folder}/${key}`)) ?? demoFile(folder, size, name.replace('slow-', ''));
  };

  function demoFile(folder: string, size: string | undefined, name: string): Reply {
    if (folder === 'menu' && name.endsWith('.pdf')) {
      return { headers: { ...cached, 'content-type': 'application/pdf' }, body: menuCard(name) };
    }
    const label = options.labels ? [folder, size, name].filter(Boolean).join(' / ') : undefined;
    const picture = drawPicture(name, Number(size ?? 1200), label);
    return picture ? { headers: { ...cached, 'content-type': 'image/svg+xml' }, body: picture } : notFound;
  }
}
