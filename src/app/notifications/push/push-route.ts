import { EventType } from 'app/api/enums/app-enums';
import { getLoyaltyCardId } from 'app/api/models/loyalty-card-id';
import { getUserEventId } from 'app/api/models/user-event-id';
import { environment } from 'environments/environment';
import type { PushPayload } from './push-payload';

/**
 * Whether a push is for another user, who was signed in on this phone before. The ids of conversations, invitations and
 * loyalty cards begin with their user's id. False for other pushes, which may be for many users.
 */
export function isForAnother(push: PushPayload, userId?: string): boolean {
  const [page, id, conversation] = routeOf(push, userId) ?? [];
  if (page === 'chat') return !!conversation && !conversation.startsWith(`${userId}-`);
  return !!id?.includes('#') && !id.startsWith(`${userId}#`);
}

/**
 * The route of the page that a push opens. A push that was sent to many users leads each of them to their own page, for
 * example to their own loyalty card.
 */
export function routeOf({ route, extra }: PushPayload, userId?: string): string[] | undefined {
  const { type, id, eventType } = extra ?? {};
  if (type === 'INVITE' || !id) return route;
  if (type === 'loyalty' && userId) return ['loyalty', getLoyaltyCardId(userId, id)];
  if (route?.[0] !== 'my-event') return route;
  const isRepeated = eventType === 'REPEAT-EVENT';
  if (!userId) return ['event', id, isRepeated ? EventType.REPEAT : EventType.DEFAULT];
  // The push doesn't say which occurrence of a repeating event the user attends, so open the list of the user's events.
  return isRepeated ? ['tabs', 'tabs', 'account', 'events'] : ['my-event', getUserEventId(userId, id)];
}

/**
 * The link that opens when a guest taps a push that was sent to one user: it asks the guest to sign in first.
 * Undefined for pushes to many users, whose pages guests can see.
 */
export function linkForGuest(push: PushPayload): string | undefined {
  const { route = [], extra } = push;
  if (extra?.type === 'transaction-points') return `https://${environment.website}user-transactions`;
  if (extra?.type === 'reward-points') return linkTo('points', 'cardId', extra.loyaltyCardId);
  if (!extra || !isForAnother(push)) return undefined;
  if (extra.type === 'INVITE') return linkTo('event-invite', 'id', route[1]);
  return `https://${environment.webApp}/${route.map(encodeURIComponent).join('/')}`;
}

const linkTo = (key: string, name: string, id = '') => `com.app.zelk://${key}?${name}=${encodeURIComponent(id)}`;
