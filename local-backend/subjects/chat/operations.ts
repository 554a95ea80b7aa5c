import { randomUUID } from 'node:crypto';
import { unauthorized } from '../../graphql/access.ts';
import type { Context } from '../../graphql/resolver.ts';
import type { RecordStore, StoredRecord } from '../../record-store.ts';
import { sendPush } from '../push/sent-pushes.ts';
import { actingUser } from '../server-functions.ts';

interface NewMessage {
  messageConversationId: string;
  author: string;
}

const hour = 3600 * 1000;

export const operations = {
  /** Saves a message for everyone in the conversation, and moves the conversation to the top of their lists. */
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

/**
 * Answers a user's message with the venue's automatic answer, if the venue has written one. Does so at most once an
 * hour. Each paragraph is a separate message.
 */
function answerFor(store: RecordStore, { id, entityId, publisherId, userId, owners }: StoredRecord): void {
  const venue = store.get('Entity', entityId);
  const { autoResponseMessage } = (venue?.config ?? {}) as { autoResponseMessage?: string };
  const answers = autoResponseMessage?.split('\n\n') ?? [];
  const now = Date.now();
  const hasAnswered = store
    .all('Message')
    .some((message) => message.messageConversationId === id && message.content === answers[0] && isRecent(message));
  if (hasAnswered) return;

  answers.forEach((content, index) => {
    // Messages are sorted by time. Give each paragraph a later time than the user's message and the paragraph before.
    const createdAt = now + 1 + index;
    store.put('Message', {
      id: randomUUID(),
      messageConversationId: id,
      content,
      author: publisherId,
      receiver: userId,
      entity: entityId,
      status: 'ACTIVE',
      owners,
      createdAt,
      updatedAt: createdAt,
    });
    const title = String(venue!.title);
    const extra = { type: 'MESSAGE', id: entityId, title };
    sendPush(store, userId, { title, body: content, route: ['chat', 'convo', id], extra });
  });

  function isRecent({ createdAt }: StoredRecord): boolean {
    return Number(createdAt) > now - hour;
  }
}
