/*
 * Answers requests for uploaded files, which are kept in the `files` table together with their
 * type and the id of their owner. A request has to have a matching path, pass `isSigned` and carry
 * a token with a user id before `answer` looks at the file. This also applies to reading, but
 * there the owner doesn't matter.
 */
import { createHash } from 'node:crypto';
import { notFound, type Call, type Door, type Reply } from '../http.ts';
import type { RecordStore } from '../record-store.ts';
import { isSigned } from '../sign-in/signature.ts';
import type { Tokens } from '../sign-in/tokens.ts';

/**
 * The file storage. Signed-in users upload files to `/uploads/public/<folder>/<key>`. Only the user who uploaded a
 * file can replace or delete it.
 */
export function uploadDoor(store: RecordStore, tokens: Tokens): Door {
  return (call) => {
    const path = /^\/uploads\/public\/(.+)$/.exec(call.path)?.[1];
    if (!path) return notFound;
    // The token is read only if the signature check succeeds. A failed check and a token without
    // `sub` both end in the same 403.
    const userId = isSigned(call, tokens) && tokens.read(call.headers['x-amz-security-token'], 'guest')?.sub;
    return userId ? answer(call, mediaPath(path), String(userId)) : accessDenied;
  };

  function answer({ method, headers, body }: Call, path: string, userId: string): Reply {
    const file = store.database.prepare('SELECT userId FROM files WHERE path = ?').get(path);
    // A path without a file counts as the user's own. That allows new uploads, and deleting a file
    // that doesn't exist returns 204 as well.
    const isOwn = !file || file.userId === userId;
    switch (method) {
      case 'PUT':
        if (!isOwn) return accessDenied;
        // The values are matched by position, so they have to stay in the order of the table's
        // columns: path, userId, type, body.
        store.database
          .prepare('INSERT OR REPLACE INTO files VALUES (?, ?, ?, ?)')
          .run(path, userId, headers['content-type'] ?? 'application/octet-stream', body);
        return { headers: { etag: `"${createHash('md5').update(body).digest('hex')}"` } };
      case 'DELETE':
        if (!isOwn) return accessDenied;
        removeUpload(store, path);
        return { status: 204 };
      default:
        // Methods other than `PUT` and `DELETE` all get here and are treated as reading.
        return findUpload(store, path) ?? failure(404, 'NoSuchKey');
    }
  }
}

export function findUpload(store: RecordStore, path: string): Reply | undefined {
  const file = store.database.prepare('SELECT type, body FROM files WHERE path = ?').get(path);
  return file && { headers: { 'content-type': String(file.type) }, body: file.body as Uint8Array };
}

export function removeUpload(store: RecordStore, path: string): void {
  store.database.prepare('DELETE FROM files WHERE path = ?').run(path);
}

/** Decodes a path from a URL, which contains "+" or "%20" instead of spaces. */
export function mediaPath(path: string): string {
  // The "+" has to be replaced before decoding, so that an encoded plus sign survives: `a+b%2Bc`
  // becomes `a b+c`. A malformed escape such as `%zz` makes `decodeURIComponent` throw.
  return decodeURIComponent(path.replaceAll('+', ' '));
}

const accessDenied = failure(403, 'AccessDenied');

function failure(status: number, code: string): Reply {
  const body = `<?xml version="1.0" encoding="UTF-8"?><Error><Code>${code}</Code><Message>${code}</Message></Error>`;
  return { status, headers: { 'content-type': 'application/xml' }, body };
}
