import type { ConvoLink, Message } from 'app/api/models/conversation';
import type { PagedList } from 'app/api/models/paged-list';
import { environment } from 'environments/environment';
import { isWithOperator } from '../new-conversation';

// The backend gives a conversation's messages in pages, newest first.

/** A message that the user has written, and that no loaded page of the conversation contains yet. */
export interface OutgoingMessage {
  message: Message;
  /** A saved copy of the conversation's details, without its messages. The page uses the copy if loading fails. */
  conversation: ConvoLink;
  /** A "waiting" message is retried automatically, a "failed" one only when the user taps it. */
  state: 'sending' | 'waiting' | 'failed' | 'sent';
  /** When the user last sent or retried the message, in milliseconds since 1970. */
  wantedAt: number;
}

/** A message as the page shows it. The date is shown above the first message of a day. */
export interface MessageRow {
  message: Message;
  state?: OutgoingMessage['state'];
  startsDay: boolean;
}

/**
 * Adds the newest page to the loaded messages. If the two don't overlap, messages between them may be missing: then
 * keeps only the newest page.
 */
export function joinNewest(known: PagedList<Message>, newest: PagedList<Message>): PagedList<Message> {
  if (!newest.items.length) return known;
  const hasGap = !newest.items.some((message) => includes(known.items, message));
  return hasGap ? newest : { ...known, items: union(newest.items, known.items) };
}

/**
 * Adds the next page of older messages to the loaded ones. If loading that page failed, only sets `error`, and the user
 * can retry.
 */
export function joinOlder(known: PagedList<Message>, older: PagedList<Message>): PagedList<Message> {
  if (older.error) return { ...known, error: older.error };
  return { items: union(known.items, older.items), nextToken: older.nextToken };
}

/**
 * Whether the user's message is still missing from the conversation, judging by the newest page of messages. A sent
 * message that is older than this page counts as arrived.
 */
export function isStillOutgoing(
  { message, state }: Pick<OutgoingMessage, 'message' | 'state'>,
  { items: newest }: PagedList<Message>,
): boolean {
  const oldest = newest.at(-1)?.createdAt ?? 0;
  return !includes(newest, message) && (state !== 'sent' || message.createdAt! >= oldest);
}

/** The rows in reading order, oldest first. The user's messages that no loaded page contains yet come last. */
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
