import type { AnyEvent } from 'app/api/models/any-event';

/**
 * The path that opens an event's tickets or tables, for a guest who has to sign in first. `start` selects a date of a
 * repeating event, in milliseconds since 1970.
 */
export function eventPath({ id, type }: AnyEvent, feature: 'tickets' | 'tables', start?: number): string {
  const date = start ? `&start=${start}` : '';
  return `/event/${encodeURIComponent(id!)}/${type}?feature=${feature}${date}`;
}
