import { notFound, type Door } from '../http.ts';
import type { RecordStore } from '../record-store.ts';
import { drawPicture } from './pictures.ts';
import { findUpload, mediaPath } from './uploads.ts';

/** `/public/<folder>/<size>/<key>`, or without the size: an uploaded file, else a picture of the demo data. */
export function mediaDoor(store: RecordStore): Door {
  return (call) => {
    const [, folder, size, key] = /^\/public\/([^/]+)\/(?:(\d+)\/)?(.+)$/.exec(call.path) ?? [];
    if (!key) return notFound;
    const upload = findUpload(store, mediaPath(`${folder}/${key}`));
    if (upload) return upload;

    const picture = drawPicture(mediaPath(key), Number(size ?? 1200));
    if (!picture) return notFound;
    return { headers: { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=604800' }, body: picture };
  };
}
