import { injectLater } from 'app/core/inject-later';
import { hasAwaitedTickets } from './awaited-tickets';

/**
 * Goes on with payments whose tickets hadn't come when the app was closed: with all of them, or with those for the event
 * that the user opens. Hardly anybody has one, so what it takes is loaded only then.
 */
export function injectGoOnWithTickets(): (eventId?: string) => Promise<void> {
  const service = injectLater(() => import('./awaited-tickets.service').then((m) => m.AwaitedTicketsService));
  return async (eventId) => {
    if (!(await hasAwaitedTickets())) return;
    // Without a connection there will be another time.
    const awaited = await service().catch(() => null);
    await awaited?.goOn(eventId);
  };
}
