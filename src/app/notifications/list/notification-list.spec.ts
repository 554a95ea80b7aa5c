/*
 * Tests the list functions on fixed entries, without the saved list. The fixtures cover the two
 * ways in which entries count as one: pushes by their text, chat messages by their sender's id.
 * `blueRow` links both halves of the tests: `rowsOf` builds it, and `withRead` and `withRemoved`
 * must accept it in place of the messages behind it.
 */
import { rowsOf, withAdded, withRead, withRemoved } from './notification-list';
import type { StoredNotification } from './stored-notification';

const gift: StoredNotification = {
  title: 'A gift',
  body: 'Free coffee',
  received: '2026-03-01T10:00:00Z',
  read: false,
};
const event: StoredNotification = { ...gift, title: 'Jazz', body: 'Tonight', queryParams: { id: 'jazz' } };

/**
 * `hour` goes into the time as it is, so it needs two digits: 9 would not give a valid ISO time.
 */
function message(body: string, sender: string, hour: number): StoredNotification {
  const received = `2026-03-02T${hour}:00:00Z`;
  return { title: 'New message', body, received, read: false, queryParams: { type: 'MESSAGE', ...senders[sender] } };
}
/**
 * `nameless` has an id but no title, so its row falls back to the push's title. `nobody` has no
 * id, so its messages are compared by text, like other pushes.
 */
const senders: Record<string, { id?: string; title?: string }> = {
  blue: { id: 'blue', title: 'The Blue Room' },
  salt: { id: 'salt', title: 'Salt & Ember' },
  nameless: { id: 'nameless' },
  nobody: {},
};

const messages = [message('Sure', 'blue', 13), message('Hi', 'salt', 12), message('Hello', 'blue', 11)];
const blueRow = { ...messages[0], title: 'The Blue Room', body: 'New messages from The Blue Room' };

it('keeps the newest twenty pushes', () => {
  let list: StoredNotification[] = [];
  for (let count = 0; count < 21; count++) list = withAdded(list, { ...gift, body: `Push ${count}` });
  expect(list.map(({ body }) => body)).toEqual(Array.from({ length: 20 }, (_, index) => `Push ${20 - index}`));
});

it('replaces an entry with the same text, unless it is from another sender', () => {
  const again = { ...gift, title: 'Another title', received: '2026-03-03T10:00:00Z' };
  expect(withAdded([event, { ...gift, read: true }], again)).toEqual([again, event]);
  const [hello, other] = [message('Hello', 'blue', 11), message('Hello', 'salt', 12)];
  expect(withAdded([hello], other)).toEqual([other, hello]);
});

// `gift` and `event` have the same time, so the stable sort keeps them in the list's order; the
// messages are a day newer and move ahead.
it.each([
  ['one row for each push that isn’t a message', [gift, event], undefined, ['Free coffee', 'Tonight']],
  [
    'one row for each sender, the latest first',
    [gift, ...messages, event],
    undefined,
    ['New messages from The Blue Room', 'New messages from Salt & Ember', 'Free coffee', 'Tonight'],
  ],
  ['only notifications about the event in the filter', [gift, event, ...messages], 'jazz', ['Tonight']],
  [
    'the title of the push if the sender has no name',
    [message('Hi', 'nameless', 12)],
    undefined,
    ['New messages from New message'],
  ],
  [
    'one row for each message without a sender',
    [message('A', 'nobody', 12), message('B', 'nobody', 11)],
    undefined,
    ['A', 'B'],
  ],
])('shows %s', (_, list, filterId, expected) => {
  expect(rowsOf(list, filterId).map(({ body }) => body)).toEqual(expected);
});

it('shows a sender’s row as unread while the newest message is', () => {
  // Only the older message from blue is read here, and the row copies the newest one. `with`
  // returns a copy, so `messages` stays unread for the other tests.
  const list = messages.with(2, { ...messages[2], read: true });
  expect(rowsOf(list)[0]).toEqual(blueRow);
});

it.each([
  ['a single push', gift, ['Free coffee']],
  ['all messages of a sender', blueRow, ['Sure', 'Hello']],
  ['nothing if the entry isn’t in the list', { ...gift, body: 'Gone' }, []],
])('marks and removes %s', (_, entry, meant) => {
  const list = [gift, ...messages, event];
  // No entry starts as read, so the filter finds just those that `withRead` has marked. It marks
  // copies, which leaves `list` unchanged for the removal below.
  const read = withRead(list, entry).filter((other) => other.read);
  expect(read.map(({ body }) => body)).toEqual(meant);
  expect(withRemoved(list, entry)).toEqual(list.filter(({ body }) => !meant.includes(body)));
});
