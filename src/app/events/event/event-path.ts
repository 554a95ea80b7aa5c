import type { AnyEvent } from 'app/api/models/any-event';

/**
 * The path that reopens an event's tickets or tables after a guest has signed in. `start` selects an occurrence of a
 * repeating event by its start, in milliseconds since 1970.
 */
export function eventPath({ id, type }: AnyEvent, feature: 'tickets' | 'tables', start?: number): string {
  const date = start ? `&start=${start}` : '';
  return `/event/${encodeURIComponent(id!)}/${type}?feature=${feature}${date}`;
}
