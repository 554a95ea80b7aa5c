import { unauthorized } from '../../graphql/access.ts';
import type { Context } from '../../graphql/resolver.ts';
import { actingUser } from '../server-functions.ts';

interface NewMessage {
  messageConversationId: string;
  author: string;
}

export const operations = {
  /** A message brings its conversation to the top of the list. */
  createMessage({ input }: { input: NewMessage }, { store, user }: Context, standard: () => unknown): unknown {
    const { username } = actingUser(user, { id: input.author });
    const conversation = store.get('ConvoLink', input.messageConversationId);
    const owners = (conversation?.owners ?? []) as string[];
    if (!conversation || !owners.includes(username)) throw unauthorized('a conversation of others');
    return store.transaction(() => {
      store.put('ConvoLink', { ...conversation, updatedAt: Date.now() });
      return standard();
    });
  },
};
