import { getUserEventId } from 'app/events/attendance/user-event-id';
import { getLoyaltyCardId } from 'app/loyalty/loyalty-card-id';
import type { PushPayload } from './push-payload';

/** The page that a push leads to. One that goes to many names the subject, which each user has a page of their own for. */
export function routeOf({ route, extra }: PushPayload, userId?: string): string[] | undefined {
  const { type, id, eventType } = extra ?? {};
  if (type === 'INVITE' || !userId || !id) return route;
  if (type === 'loyalty') return ['loyalty', getLoyaltyCardId(userId, id)];
  if (route?.[0] !== 'my-event') return route;
  // The push doesn't tell on which date the user goes.
  if (eventType === 'REPEAT-EVENT') return ['tabs', 'tabs', 'account', 'events'];
  return ['my-event', getUserEventId(userId, id)];
}
