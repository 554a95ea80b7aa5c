import type { AnyEvent } from 'app/api/models/any-event';

/**
 * The way back to an event's tickets or tables after a sign-in that loads the app anew. `start` names a date of a
 * repeating event, in milliseconds.
 */
export function eventPath({ id, type }: AnyEvent, feature: 'tickets' | 'tables', start?: number): string {
  const date = start ? `&start=${start}` : '';
  return `/event/${encodeURIComponent(id!)}/${type}?feature=${feature}${date}`;
}
