import { getUserEventId } from 'app/events/attendance/user-event-id';
import { getLoyaltyCardId } from 'app/loyalty/loyalty-card-id';
import type { PushPayload } from './push-payload';

/** The page that a push leads to. A push to many users names only the subject; each user has their own page for it. */
export function routeOf({ route, extra }: PushPayload, userId?: string): string[] | undefined {
  const { type, id, eventType } = extra ?? {};
  if (type === 'INVITE' || !userId || !id) return route;
  if (type === 'loyalty') return ['loyalty', getLoyaltyCardId(userId, id)];
  if (route?.[0] !== 'my-event') return route;
  // The push doesn't tell on which date the user goes.
  if (eventType === 'REPEAT-EVENT') return ['tabs', 'tabs', 'account', 'events'];
  return ['my-event', getUserEventId(userId, id)];
}
