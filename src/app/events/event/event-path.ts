import type { AnyEvent } from 'app/api/models/any-event';

/**
 * Opens an event's page with its tickets or tables, for who signs in at a provider's page: that takes the place of the
 * app. `start` names a date of a repeating event, in milliseconds.
 */
export function eventPath({ id, type }: AnyEvent, feature: 'tickets' | 'tables', start?: number): string {
  const date = start ? `&start=${start}` : '';
  return `/event/${encodeURIComponent(id!)}/${type}?feature=${feature}${date}`;
}
