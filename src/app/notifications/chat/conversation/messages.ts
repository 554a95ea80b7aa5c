import type { ConvoLink, Message } from 'app/api/models/conversation';
import type { PagedList } from 'app/api/models/paged-list';
import { environment } from 'environments/environment';
import { isWithOperator } from '../new-conversation';

// The backend gives a conversation's messages in pages, newest first.

/** A message of the user that hasn't come back with a page yet. */
export interface OutgoingMessage {
  message: Message;
  /** Whom it is to, for when that can't be read. */
  conversation: ConvoLink;
  /** One that "waits" is tried again by itself; one that has "failed" waits for the user. */
  state: 'sending' | 'waiting' | 'failed' | 'sent';
  /** When the user last said that it shall go. */
  wantedAt: number;
}

/** A message as the page shows it; the first one of a day stands below the date. */
export interface MessageRow {
  message: Message;
  state?: OutgoingMessage['state'];
  startsDay: boolean;
}

/** Adds the newest page to those read before. */
export function joinNewest(known: PagedList<Message>, newest: PagedList<Message>): PagedList<Message> {
  if (!newest.items.length) return known;
  const hasGap = !newest.items.some((message) => includes(known.items, message));
  return hasGap ? newest : { ...known, items: union(newest.items, known.items) };
}

/** Adds the page that follows those read before; one that failed can be asked for again. */
export function joinOlder(known: PagedList<Message>, older: PagedList<Message>): PagedList<Message> {
  if (older.error) return { ...known, error: older.error };
  return { items: union(known.items, older.items), nextToken: older.nextToken };
}

/** A sent message that the newest page lacks is still on its way into it, unless it is older than the whole page. */
export function isStillOutgoing(
  { message, state }: Pick<OutgoingMessage, 'message' | 'state'>,
  { items: newest }: PagedList<Message>,
): boolean {
  const oldest = newest.at(-1)?.createdAt ?? 0;
  return !includes(newest, message) && (state !== 'sent' || message.createdAt! >= oldest);
}

/** The messages in reading order. Those that the pages don't hold yet stay at the end. */
export function rowsOf({ items }: PagedList<Message>, outgoing: OutgoingMessage[]): MessageRow[] {
  const others = outgoing.filter(({ message }) => !includes(items, message));
  const rows = [...items.map((message) => ({ message })).reverse(), ...others];
  return rows.map((row, index) => ({ ...row, startsDay: dayOf(row) !== dayOf(rows[index - 1]) }));
}

export function reply(conversation: ConvoLink, author: string, content: string): Message {
  const { id, entity, publisher, owners } = conversation;
  const receiver = isWithOperator(conversation) ? environment.operatorAccount.id : (entity ?? publisher)?.id;
  return { messageConversationId: id, content, author, receiver, entity: entity?.id ?? 'na', owners };
}

const dayOf = (row?: { message: Message }) => row && new Date(row.message.createdAt ?? 0).toDateString();

const includes = (messages: Message[], { id }: Message) => messages.some((message) => message.id === id);

function union(first: Message[], second: Message[]): Message[] {
  const others = second.filter((message) => !includes(first, message));
  return [...first, ...others].sort((a, b) => (b.createdAt ?? 0) - (a.createdAt ?? 0));
}
