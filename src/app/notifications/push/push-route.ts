import { getLoyaltyCardId } from 'app/api/models/loyalty-card-id';
import { getUserEventId } from 'app/api/models/user-event-id';
import type { PushPayload } from './push-payload';

/**
 * Whether a push is for somebody else, as long as the phone still gets those of its last user: conversations,
 * invitations and loyalty cards are named after their user. All other pushes may go to many.
 */
export function isForAnother(push: PushPayload, userId?: string): boolean {
  const [page, id, conversation] = routeOf(push, userId) ?? [];
  if (page === 'chat') return !!conversation && !conversation.startsWith(`${userId}-`);
  return !!id?.includes('#') && !id.startsWith(`${userId}#`);
}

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
