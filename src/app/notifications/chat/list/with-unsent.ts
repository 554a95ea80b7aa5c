import type { ConvoLink } from 'app/api/models/conversation';
import type { PagedList } from 'app/api/models/paged-list';
import type { OutgoingMessage } from '../conversation/messages';

/**
 * Puts conversations with an unsent message at the top of the list, and shows that message as their latest. Adds such
 * conversations if the list doesn't contain them yet.
 */
export function withUnsent(list: PagedList<ConvoLink> | null, unsent: OutgoingMessage[]): PagedList<ConvoLink> | null {
  if (!unsent.length) return list;
  const latest = new Map(unsent.map(({ conversation, message }) => [conversation.id, { conversation, message }]));
  const first = Array.from(latest.values(), ({ conversation, message }) => ({
    ...conversation,
    updatedAt: message.createdAt,
    messages: { items: [message], nextToken: null },
  }));
  const others = list?.items.filter(({ id }) => !latest.has(id)) ?? [];
  return { nextToken: null, ...list, items: [...first.reverse(), ...others] };
}
