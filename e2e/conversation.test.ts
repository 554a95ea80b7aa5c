/*
 * These tests use one conversation at a time as Ann, and compare the bubbles on the page with the
 * messages in the backend. `open` starts each of them, `write` sends a text with the keyboard, and
 * `storedMessages` tells what really arrived. They cover lost responses, lost connections, paging
 * through older messages, the scroll position and drafts. Several go to the venue's page and back,
 * because returning makes the conversation load what has changed meanwhile.
 */
import { deepEqual, equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import { accessToken, ask, changeRecord, storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const ann = '0a11ce00-0000-4000-8000-000000000001';
const bubbles = () => app.page.locator('messenger chat-bubble');

/**
 * Waits for a bubble, so the conversation must have at least one message.
 */
async function open(venue: string): Promise<void> {
  await app.page.goto(`/chat/convo/${ann}-venue-${venue}?user=ann`);
  await bubbles().last().waitFor();
}

/**
 * A textarea matches `:placeholder-shown` only while it is empty. Waiting for that and for the
 * focus means that the app has taken the text over, not that it was sent, so this works offline
 * too.
 */
async function write(text: string): Promise<void> {
  const field = app.page.locator('messenger textarea');
  await field.fill(text);
  await field.press('Enter');
  await app.page.locator('messenger textarea:placeholder-shown:focus').waitFor();
}

/** The texts that the backend has stored for a conversation, oldest first. */
async function storedMessages(venue: string): Promise<string[]> {
  const messages = await storedRecords(app.backend, 'Message');
  return messages
    .filter(({ messageConversationId }) => messageConversationId === `${ann}-venue-${venue}`)
    .sort((a, b) => a.createdAt - b.createdAt)
    .map(({ content }) => content);
}

test('shows every message once and in order, even if a response or the connection is lost', async () => {
  const { page } = app;
  await open('the-blue-room');
  const before = await bubbles().count();

  // The backend saves the message, but the app never gets the HTTP response. The venue answers before the user writes
  // again.
  await app.troubleNext('createMessage', { answer: 'lost' });
  await write('May we bring a cake?');
  // Waits for Ann's message and the venue's answer: from 3 messages to at least 5. Each round
  // awaits the backend, so the loop doesn't block other work.
  while ((await storedMessages('the-blue-room')).length < before + 2);
  await write('It has sixty-five candles.');

  // Going back from the venue's page loads the new messages.
  await page.getByRole('button', { name: 'The Blue Room' }).click();
  await page.waitForURL('**/place/venue-the-blue-room');
  await page.goBack();
  // `nth` counts from zero, so with 3 earlier bubbles this waits for the sixth, the third new one.
  await bubbles()
    .nth(before + 2)
    .waitFor();
  // The gap skips the venue's answer, which stands between the two texts. A repeated cake message
  // would shift the candles out of their place.
  const [cake, , candles] = (await bubbles().allInnerTexts()).slice(before);
  deepEqual([cake, candles], ['May we bring a cake?', 'It has sixty-five candles.']);

  await page.route('**/graphql', (route) => route.abort());
  const field = page.locator('messenger textarea');
  await field.fill('See you on Friday!');
  // Sends with the button instead of the field, so the focus has to return to the field from
  // there.
  await page.getByRole('button', { name: 'Send', exact: true }).press('Enter');
  await page.locator('messenger textarea:placeholder-shown:focus').waitFor();
  const notSent = page.getByRole('button', { name: 'Not sent yet.' });
  await notSent.waitFor();
  await page.unroute('**/graphql');
  // Two quick clicks on the retry must still send the message once.
  await notSent.dblclick();
  await notSent.waitFor({ state: 'detached' });
  // At least four messages are new by now: the cake, the venue's answer, the candles and Friday.
  // The comparison that follows covers the whole conversation, including its order.
  while ((await storedMessages('the-blue-room')).length < before + 4);
  deepEqual(await bubbles().allInnerTexts(), await storedMessages('the-blue-room'));
});

test('keeps messages written offline on the phone, and sends them automatically from any page', async () => {
  const { page } = app;
  await open('the-blue-room');
  const written = ['We are late,', 'please keep the table!'];
  await page.route('**/graphql', (route) => route.abort());
  for (const text of [...written, 'Or not.']) await write(text);
  await page.locator('messenger ion-back-button').click();
  const row = page.locator('chat-box', { hasText: 'Not sent' });
  await row.getByText('Or not.').waitFor();

  // Requests still fail while the app restarts here, so the unsent messages must come from the
  // phone's own storage.
  await page.goto('/chat');
  await row.click();
  await bubbles().filter({ hasText: 'Or not.' }).getByRole('button', { name: 'Remove' }).click();
  // Three unsent bubbles become two, so the one at index 2 disappears.
  await bubbles().nth(2).waitFor({ state: 'detached' });
  deepEqual(await bubbles().locator('p').allInnerTexts(), written);

  // The connection returns while a page other than the conversation is open, so sending can't
  // depend on that page.
  await page.goto('/tabs');
  await page.unroute('**/graphql');
  while (!(await storedMessages('the-blue-room')).includes(written[1]));
  await open('the-blue-room');
  await bubbles().filter({ hasText: written[1] }).waitFor();
  // Ignores the venue's replies, which may come between the user's messages.
  deepEqual(
    (await bubbles().allInnerTexts()).filter((text) => /late|table!|not/.test(text)),
    written,
  );
});

test('loads older messages without moving the visible ones or announcing them to screen readers', async () => {
  const { page } = app;
  await open('otter-thistle');
  const stored = await storedMessages('otter-thistle');
  equal(await bubbles().count(), 20);
  // Held back after the first 20 messages have loaded, so that it catches the request for the next
  // ones.
  const loadOlder = await app.holdBack('getConvoLink');
  // The oldest of the loaded messages: with 50 stored, `at(-20)` is index 30. Scrolling to it asks
  // for older ones.
  const oldest = bubbles().filter({ hasText: stored.at(-20)! });
  await oldest.scrollIntoViewIfNeeded();
  const place = await oldest.boundingBox();
  // Starts waiting before the answer is released. The log is silent only while the older messages
  // come in, so a wait that began later could miss it.
  const isSilent = page.locator('[role=log][aria-live=off]').waitFor();
  loadOlder();
  // The second load brings the total to 40 bubbles, and the one below reaches all 50.
  await bubbles().nth(39).waitFor();
  await isSilent;
  await page.locator('[role=log]:not([aria-live])').waitFor();
  deepEqual(await oldest.boundingBox(), place);

  await bubbles().first().scrollIntoViewIfNeeded();
  await bubbles().nth(49).waitFor();
  deepEqual(await bubbles().allInnerTexts(), stored);
});

test('keeps the scroll position when a new message arrives, and shows a button that leads to it', async () => {
  const { page, backend } = app;
  // Newest first, the opposite of `storedMessages`.
  const messages = (await storedRecords(backend, 'Message'))
    .filter(({ messageConversationId }) => messageConversationId.endsWith('otter-thistle'))
    .sort((a, b) => b.createdAt - a.createdAt);
  const answer = messages.find(({ author }) => author !== ann);
  // Makes the 20 newest messages Ann's own. Anything by the venue then arrives with the older
  // ones, and loading those must not bring up the button for new messages.
  for (const { id } of messages.slice(0, 20)) await changeRecord(backend, 'Message', id, { author: ann });
  await open('otter-thistle');
  const news = page.getByRole('status').getByRole('button', { name: 'New message' });
  await bubbles().first().scrollIntoViewIfNeeded();
  await bubbles().nth(39).waitFor();
  equal(await news.count(), 0);

  const read = bubbles().nth(29);
  // The scroller counts from the bottom, where the position is 0, so -400 is 400 px above the
  // newest message.
  await page.locator('messenger .scroller').evaluate((scroller) => scroller.scrollTo(0, -400));
  const place = await read.boundingBox();
  await page.getByRole('button', { name: 'Otter & Thistle' }).click();
  await page.waitForURL('**/place/venue-otter-thistle');
  const content = 'Gerald says hello.';
  // Copies a message of the venue under a new id. The current time makes it the newest in the
  // conversation.
  await changeRecord(backend, 'Message', 'hello', { ...answer, id: 'hello', content, createdAt: Date.now() });
  await page.goBack();
  await news.waitFor();
  ok(Math.abs((await read.boundingBox())!.y - place!.y) < 1);

  await news.press('Enter');
  await news.waitFor({ state: 'detached' });
  await page.locator('messenger textarea:focus').waitFor();
});

test('keeps a draft in its conversation, and leaves a conversation that was deleted on another phone', async () => {
  const { page } = app;
  await open('salt-ember');
  const field = page.locator('messenger textarea');
  await field.fill('And could we');
  await page.locator('messenger ion-back-button').click();
  await page.locator('chat-box', { hasText: 'Salt & Ember' }).click();
  await bubbles().last().waitFor();
  equal(await field.inputValue(), 'And could we');

  await page.getByRole('button', { name: 'Salt & Ember', exact: true }).click();
  await page.waitForURL('**/place/venue-salt-ember');
  // Deletes through the API with a token of Ann's, so the open app gets no notice. It finds out
  // when the user goes back.
  const deletion = `mutation { deleteConvoLink(input: { id: "${ann}-venue-salt-ember" }) { id } }`;
  await ask(app.backend, deletion, {}, await accessToken(app.backend, 'ann'));
  await page.goBack();
  await page.getByText('This conversation no longer exists!').waitFor();
  await page.waitForURL('**/chat');
});
