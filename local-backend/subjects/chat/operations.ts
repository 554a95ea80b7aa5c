import { randomUUID } from 'node:crypto';
import { unauthorized } from '../../graphql/access.ts';
import type { Context } from '../../graphql/resolver.ts';
import type { RecordStore, StoredRecord } from '../../record-store.ts';
import { actingUser } from '../server-functions.ts';

interface NewMessage {
  messageConversationId: string;
  author: string;
}

const hour = 3600 * 1000;

export const operations = {
  /** Those who take part in a conversation read its messages, and each one brings it to the top of their lists. */
  createMessage({ input }: { input: NewMessage }, { store, user }: Context, standard: () => unknown): unknown {
    const { username } = actingUser(user, { id: input.author });
    const conversation = store.get('ConvoLink', input.messageConversationId);
    const owners = (conversation?.owners ?? []) as string[];
    if (!conversation || !owners.includes(username)) throw unauthorized('a conversation of others');

    store.later(() => answerFor(store, conversation));
    return store.transaction(() => {
      store.put('ConvoLink', { ...conversation, updatedAt: Date.now() });
      return store.put('Message', { ...(standard() as StoredRecord), owners });
    });
  },
};

/** Some venues answer by themselves, at most once an hour. */
function answerFor(store: RecordStore, { id, entityId, publisherId, userId, owners }: StoredRecord): void {
  const { autoResponseMessage: content } = (store.get('Entity', entityId)?.config ?? {}) as Record<string, unknown>;
  const now = Date.now();
  const hasAnswered = store
    .all('Message')
    .some((message) => message.messageConversationId === id && message.content === content && isRecent(message));
  if (!content || hasAnswered) return;
  store.put('Message', {
    id: randomUUID(),
    messageConversationId: id,
    content,
    author: publisherId,
    receiver: userId,
    entity: entityId,
    status: 'ACTIVE',
    owners,
    createdAt: now,
    updatedAt: now,
  });

  function isRecent({ createdAt }: StoredRecord): boolean {
    return Number(createdAt) > now - hour;
  }
}
