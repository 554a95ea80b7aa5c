/*
 * Files what the app sends as a `Report` record under a fresh random id, and answers with an empty
 * object.
 */
import { randomUUID } from 'node:crypto';
import { json, type Door } from '../http.ts';
import type { RecordStore } from '../record-store.ts';

/** Stores the app's error reports (`/reports/errors`). */
export function openDoor(store: RecordStore): Door {
  return ({ path, body }) => {
    // The kind is the path's third part: `/reports/errors` splits into an empty text, `reports`
    // and `errors`. The body is kept as raw text, so malformed reports are stored too.
    store.put('Report', { id: randomUUID(), kind: path.split('/')[2], body: body.toString() });
    return json({});
  };
}
