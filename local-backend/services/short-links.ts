import { createHash } from 'node:crypto';
import { json, notFound, type Door } from '../http.ts';
import type { RecordStore } from '../record-store.ts';

/**
 * Creates short links for sharing. A short link redirects to the app, with the long link in the query parameter `open`.
 */
export function openDoor(store: RecordStore): Door {
  return ({ method, path, headers, body }) => {
    const [, id] = /^\/short-links\/(\w+)$/.exec(path) ?? [];
    if (method === 'POST') return shorten(JSON.parse(body.toString()).dynamicLinkInfo.link);
    const target = id && store.get('ShortLink', id);
    return target ? { status: 302, headers: { location: String(target.leadsTo) } } : notFound;

    function shorten(link: string) {
      const shortId = createHash('sha256').update(link).digest('hex').slice(0, 8);
      const leadsTo = `${headers.origin ?? ''}/?open=${encodeURIComponent(link)}`;
      store.put('ShortLink', { id: shortId, leadsTo });
      return json({ shortLink: `http://${headers.host}/short-links/${shortId}` });
    }
  };
}
