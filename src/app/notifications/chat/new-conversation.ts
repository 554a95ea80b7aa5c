import type { ConvoLink, Message } from 'app/api/models/conversation';
import type { Entity } from 'app/api/models/entity';
import type { Publisher } from 'app/api/models/publisher';
import type { User } from 'app/api/models/user';
import { type VenueOrPromoter, nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { environment } from 'environments/environment';

/**
 * The type of account that the user chats with: a venue's business ("PUBLISHER") or a promoter. Conversations with the
 * app's operator have no type.
 */
export type CounterpartKind = 'PUBLISHER' | 'PROMOTER';

const withOperator = '-zelkadmin';

export const isWithOperator = ({ id }: ConvoLink) => !!id?.endsWith(withOperator);

/** Whether the conversation wasn't loaded from the backend, and possibly doesn't exist there yet. */
export const isNew = ({ createdAt }: ConvoLink) => !createdAt;

/** The id of a conversation. A user has only one conversation with each venue, promoter and the operator. */
export function conversationId(userId: string, targetId?: string, kind?: CounterpartKind): string {
  if (!kind) return userId + withOperator;
  return `${userId}${kind === 'PROMOTER' ? '-p-' : '-'}${targetId}`;
}

export function conversationWith(user: User, counterpart?: VenueOrPromoter, kind?: CounterpartKind): ConvoLink {
  const { username, ...others } = participant(counterpart, kind);
  return {
    id: conversationId(user.id!, counterpart?.id, kind),
    userId: user.id,
    owners: [user.cognitoUsername!, username!],
    ...others,
  };
}

export function firstMessage(conversation: ConvoLink, content: string): Message {
  const { id, userId, publisherId, entityId, owners } = conversation;
  const message = { messageConversationId: id, content, author: userId, receiver: publisherId, entity: entityId };
  return { ...message, owners, status: 'ACTIVE' };
}

/**
 * The fields of a new conversation that describe the venue, promoter or operator. The name and logo are shown until the
 * conversation is loaded from the backend.
 */
function participant(counterpart?: VenueOrPromoter, kind?: CounterpartKind) {
  if (!kind) {
    const { id, username } = environment.operatorAccount;
    return { publisherId: id, entityId: 'na', username };
  }
  if (kind === 'PROMOTER') {
    const { id, cognitoUsername, owner } = counterpart as Publisher;
    const publisher = { id, logo: counterpart?.logo, businessName: nameOf(counterpart) };
    return { publisherId: id, entityId: 'na', username: cognitoUsername ?? owner, publisher };
  }
  const { id, publisherId, publisher } = counterpart as Entity;
  const entity = { id, logo: counterpart?.logo, title: nameOf(counterpart) };
  return { publisherId, entityId: id, username: publisher?.cognitoUsername, entity };
}
