import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { json, notFound, type Door } from '../http.ts';
import type { RecordStore } from '../record-store.ts';
import { linkCard, type CardToLink } from '../subjects/loyalty/link-card.ts';

/** Simulates the provider that links payment cards: serves its form for browsers, and links a card on `POST`. */
export function openDoor(store: RecordStore): Door {
  return ({ method, path, body }) => {
    if (path === '/card-linking/form.js') return { headers: { 'content-type': 'text/javascript' }, body: form() };
    return method === 'POST' ? json(linkCard(store, JSON.parse(body.toString()) as CardToLink)) : notFound;
  };
}

const form = () => readFileSync(join(import.meta.dirname, '../subjects/loyalty/card-form.js'), 'utf8');
