import { preferences } from 'app/core/device/preferences';
import { injectLater } from 'app/core/inject-later';

const isAwaited = (key: string) => /^zelk-(payment |claim |awaited-tickets)/.test(key);

/**
 * Goes on with payments and claims whose tickets nobody has seen yet: with all of them, or with those for the event that
 * the user opens. Hardly anybody has one, so what it takes is loaded only then.
 */
export function injectGoOnWithTickets(): (eventId?: string) => Promise<void> {
  const service = injectLater(() => import('./late-tickets.service').then((m) => m.LateTicketsService));
  return async (eventId) => {
    const keys = await preferences.keys().catch(() => []);
    if (!keys.some(isAwaited)) return;
    // Without a connection there will be another time.
    const late = await service().catch(() => null);
    await late?.goOn(eventId);
  };
}
