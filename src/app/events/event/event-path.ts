import type { AnyEvent } from 'app/api/models/any-event';

/**
 * The page of an event where a guest goes on to its tickets or tables, once they have signed in. `start` names a date of a
 * repeating event, in milliseconds.
 */
export function eventPath({ id, type }: AnyEvent, feature: 'tickets' | 'tables', start?: number): string {
  const date = start ? `&start=${start}` : '';
  return `/event/${encodeURIComponent(id!)}/${type}?feature=${feature}${date}`;
}
