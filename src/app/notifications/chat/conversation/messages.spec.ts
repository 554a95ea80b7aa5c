/*
 * Tests the functions that merge pages of messages, decide whether the user's own message is still
 * outgoing, and address a reply. The cases for pages give only creation times, newest first, and
 * the helpers turn these into messages and pages.
 */
import type { Message } from 'app/api/models/conversation';
import type { PagedList } from 'app/api/models/paged-list';
import { type OutgoingMessage, isStillOutgoing, joinNewest, joinOlder, reply } from './messages';

/**
 * The id follows from the time, so equal times in two pages mean the same message.
 */
const message = (createdAt: number): Message => ({ id: `m${createdAt}`, createdAt });
const page = (times: number[], nextToken: string | null = null): PagedList<Message> => ({
  items: times.map(message),
  nextToken,
});

it.each([
  { what: 'adds a new message', known: [2, 1], newest: [3, 2, 1], joined: [3, 2, 1] },
  { what: 'adds a missing message before the last', known: [3, 1], newest: [3, 2, 1], joined: [3, 2, 1] },
  { what: 'takes the first messages', known: [], newest: [2, 1], joined: [2, 1] },
  { what: 'keeps messages older than the page', known: [5, 4, 3, 2, 1], newest: [6, 5], joined: [6, 5, 4, 3, 2, 1] },
  {
    what: 'replaces all messages if there is a gap',
    known: [3, 2, 1],
    newest: [9, 8, 7],
    joined: [9, 8, 7],
    token: 'newest',
  },
  { what: 'changes nothing if the page is empty', known: [2, 1], newest: [], joined: [2, 1] },
])('joinNewest $what', ({ known, newest, joined, token = 'known' }) => {
  // The two pages carry different tokens, so the result shows which one survived: the known one
  // after an overlap, the newest one after a gap, because older messages must then load from the
  // new page's end.
  const list = joinNewest(page(known, known.length ? 'known' : 'newest'), page(newest, 'newest'));
  expect(list).toEqual(page(joined, known.length ? token : 'newest'));
});

it('joinOlder adds no duplicates, and keeps the token when a page fails to load', () => {
  const known = page([5, 4, 3], 'more');
  // Message 3 is in both pages but appears once, and the older page's null token replaces 'more'.
  expect(joinOlder(known, page([3, 2, 1]))).toEqual(page([5, 4, 3, 2, 1]));
  expect(joinOlder(known, { ...page([]), error: 'NETWORK' })).toEqual({ ...known, error: 'NETWORK' });
});

// With the page 7, 6, a sent message of time 5 is older than the oldest entry, so it counts as
// arrived, while a failed one stays. An empty page gives 0 as the oldest time, so the sent message
// stays.
it.each<{ state: OutgoingMessage['state']; sentAt: number; newest: number[]; stays: boolean }>([
  { state: 'sending', sentAt: 5, newest: [6, 4], stays: true },
  { state: 'failed', sentAt: 5, newest: [7, 6], stays: true },
  { state: 'failed', sentAt: 5, newest: [5, 4], stays: false },
  { state: 'sent', sentAt: 5, newest: [5, 4], stays: false },
  { state: 'sent', sentAt: 5, newest: [4, 3], stays: true },
  { state: 'sent', sentAt: 5, newest: [7, 6], stays: false },
  { state: 'sent', sentAt: 5, newest: [], stays: true },
])(
  'isStillOutgoing is $stays for a $state message of time $sentAt if the newest page has the times $newest',
  ({ state, sentAt, newest, stays }) => {
    expect(isStillOutgoing({ message: message(sentAt), state }, page(newest))).toBe(stays);
  },
);

const publisher = { id: 'house' };

// The entity takes precedence over the publisher as receiver. Without an entity, the field is
// 'na'; the last case has neither, and its receiver is the operator's id from `environment`.
it.each([
  { conversation: { id: 'ann-bar', entity: { id: 'bar' }, publisher }, receiver: 'bar', entity: 'bar' },
  { conversation: { id: 'ann-p-house', publisher }, receiver: 'house', entity: 'na' },
  { conversation: { id: 'ann-zelkadmin' }, receiver: 'publisher-zelk-trovane', entity: 'na' },
])('a reply in the conversation $conversation.id goes to $receiver', ({ conversation, receiver, entity }) => {
  const owners = ['annie', 'landlord'];
  expect(reply({ ...conversation, owners }, 'ann', 'Hello')).toEqual({
    messageConversationId: conversation.id,
    content: 'Hello',
    author: 'ann',
    receiver,
    entity,
    owners,
  });
});
