import { preferences } from 'app/core/device/preferences';
import { injectLater } from 'app/core/inject-later';

const isAwaited = (key: string) => /^zelk-(payment |claim |awaited-tickets)/.test(key);

/**
 * Returns a function that looks for tickets that the buyer has paid for or claimed, but not seen yet. It loads
 * `LateTicketsService` only if there may be such tickets, because few users have any.
 */
export function injectGoOnWithTickets(): (eventId?: string) => Promise<void> {
  const service = injectLater(() => import('./late-tickets.service').then((m) => m.LateTicketsService));
  return async (eventId) => {
    const keys = await preferences.keys().catch(() => []);
    if (!keys.some(isAwaited)) return;
    // If the service can't be loaded, for example offline, a later call tries again.
    const late = await service().catch(() => null);
    await late?.goOn(eventId);
  };
}
