import { preferences } from 'app/core/device/preferences';
import { injectLater } from 'app/core/inject-later';

const isAwaited = (key: string) => /^zelk-(payment |claim |awaited-tickets)/.test(key);

/**
 * Looks for tickets of payments and claims that the buyer hasn't seen yet: for all, or for those of the event that
 * the user opens. Few users have any, so the service is loaded only then.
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
