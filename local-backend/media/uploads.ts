import { createHash } from 'node:crypto';
import { notFound, type Call, type Door, type Reply } from '../http.ts';
import type { RecordStore } from '../record-store.ts';
import { isSigned } from '../sign-in/signature.ts';
import type { Tokens } from '../sign-in/tokens.ts';

/** The file storage. A file is written to `/uploads/public/<folder>/<key>` by a signed request. */
export function uploadDoor(store: RecordStore, tokens: Tokens): Door {
  return (call) => {
    const path = /^\/uploads\/public\/(.+)$/.exec(call.path)?.[1];
    if (!path) return notFound;
    if (!isSigned(call, tokens)) return failure(403, 'AccessDenied');
    return answer(call, mediaPath(path));
  };

  function answer({ method, headers, body }: Call, path: string): Reply {
    switch (method) {
      case 'PUT':
        store.database
          .prepare('INSERT OR REPLACE INTO uploads VALUES (?, ?, ?)')
          .run(path, headers['content-type'] ?? 'application/octet-stream', body);
        return { headers: { etag: `"${createHash('md5').update(body).digest('hex')}"` } };
      case 'DELETE':
        removeUpload(store, path);
        return { status: 204 };
      default:
        return findUpload(store, path) ?? failure(404, 'NoSuchKey');
    }
  }
}

export function findUpload(store: RecordStore, path: string): Reply | undefined {
  const file = store.database.prepare('SELECT type, body FROM uploads WHERE path = ?').get(path);
  return file && { headers: { 'content-type': String(file.type) }, body: file.body as Uint8Array };
}

export function removeUpload(store: RecordStore, path: string): void {
  store.database.prepare('DELETE FROM uploads WHERE path = ?').run(path);
}

/** A path as the media are kept under: addresses write a blank as "+" or as "%20". */
export function mediaPath(path: string): string {
  return decodeURIComponent(path.replaceAll('+', ' '));
}

function failure(status: number, code: string): Reply {
  const body = `<?xml version="1.0" encoding="UTF-8"?><Error><Code>${code}</Code><Message>${code}</Message></Error>`;
  return { status, headers: { 'content-type': 'application/xml' }, body };
}
