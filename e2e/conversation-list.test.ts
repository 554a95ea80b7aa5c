/*
 * These tests follow conversations between the list of chats, the conversation itself and the
 * venue's page. They cover the order of the list, a message written offline, and failures when
 * loading or deleting. The helpers find rows by their text, swipe them open and go back page by
 * page. Failures come either from blocked GraphQL requests or from `troubleNext`, and each block
 * is lifted before the step that has to succeed.
 */
import { deepEqual } from 'node:assert/strict';
import { test } from 'node:test';
import type { Request } from 'playwright-core';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

/**
 * Matches any text in the row, so a chat can be found by its venue's name or by the message it
 * shows.
 */
const row = (text: string) => app.page.locator('chat-box', { hasText: text });
const button = (name: string) => app.page.getByRole('button', { name });
/**
 * Reads the names in the order of the list without waiting, so wait for an expected row first.
 */
const names = () => app.page.locator('chat-box h2').allTextContents();

/**
 * Leaving a page may keep others in the DOM, so the search is limited to the element `from`, and
 * takes the last match there.
 */
const back = (from: string) => app.page.locator(from).getByRole('button', { name: 'back' }).last().tap();

async function remove(name: string): Promise<void> {
  // After a failed deletion the row may still be open from the previous swipe. Measuring and
  // swiping start once it has closed.
  await row(name).locator('ion-item-sliding:not(.item-sliding-active-slide)').waitFor();
  const { x, y } = (await row(name).boundingBox())!;
  // Starts 340 px from the row's left edge and moves 200 px to the left, ending at 140 px, which
  // uncovers "Remove".
  await touch(app.page, { x: x + 340, y: y + 20, byX: -200 });
  await row(name).getByRole('button', { name: 'Remove' }).click();
}

test('opens the conversation after a message to a venue, and lists it first among the chats', async () => {
  const { page } = app;
  await page.goto('/place/venue-marigold-kitchen?user=ann');
  await button('Contact').tap();
  await page.locator('contact-modal').getByRole('button', { name: 'Message' }).tap();
  await page.locator('ion-modal message').getByRole('textbox').fill('Do you have soup?');
  await page.locator('ion-modal message').getByRole('button', { name: 'Send' }).tap();
  await button('Go').tap();
  const conversation = page.locator('messenger');
  await conversation.getByText('Do you have soup?').waitFor();

  // Goes back one page at a time: from the conversation to the venue, then from there to the tabs.
  await back('messenger');
  await back('entity');
  await page.getByRole('tab', { name: 'Profile' }).tap();
  await button('Chats').tap();
  await row('Do you have soup?').tap();
  await conversation.getByRole('textbox').fill('And bread?');
  await conversation.getByRole('button', { name: 'Send' }).tap();
  await page.locator('chat-bubble', { hasText: 'And bread?' }).waitFor();
  await back('messenger');
  // The list must show the latest message before its order is read, because `names` doesn't wait.
  await row('And bread?').waitFor();
  deepEqual((await names()).slice(0, 2), ['Marigold Kitchen', 'The Blue Room']);
});

test('keeps a first message written offline in its conversation, and sends it once online', async () => {
  const { page } = app;
  await page.goto('/chat?user=ann');
  await row('The Blue Room').waitFor();
  await page.goto('/place/venue-marigold-kitchen');
  await button('Contact').tap();
  await page.locator('contact-modal').getByRole('button', { name: 'Message' }).tap();
  await page.locator('ion-modal message').getByRole('textbox').fill('We are late!');
  // Blocked after the form is filled in, so that the venue's page and the form load normally and
  // the sending fails.
  await page.route('**/graphql', (route) => route.abort());
  await page.locator('ion-modal message').getByRole('button', { name: 'Send' }).tap();
  await page.locator('ion-toast', { hasText: 'Not sent yet.' }).getByRole('button', { name: 'Go' }).tap();
  await page.locator('chat-bubble', { hasText: 'We are late!' }).getByText('Not sent yet.').waitFor();
  // From here on nothing is tapped to send the message. Its "Not sent yet." label must go away by
  // itself.
  await page.unroute('**/graphql');
  await page.locator('chat-bubble', { hasText: 'Not sent yet.' }).waitFor({ state: 'detached' });
  await page.locator('messenger').getByRole('button', { name: 'Marigold Kitchen' }).waitFor();
  await back('messenger');
  // A navigation with `goto` starts the app afresh, so the row can't come from what the previous
  // page had in memory.
  await page.goto('/chat');
  await row('We are late!').getByText('Marigold Kitchen').waitFor();
});

test('retries after the chats fail to load, and removes a row once its conversation is deleted', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account?user=ann');
  // Fails only the request for the list of chats. Other requests that read the user's record succeed.
  const isList = (request: Request) => !!request.postData()?.includes('conversations(');
  // `fallback` hands other requests to any handler registered earlier, whereas `continue` would
  // skip those.
  await page.route('**/graphql', (route) => (isList(route.request()) ? route.abort() : route.fallback()));
  await button('Chats').tap();
  await button('Try Again').waitFor();
  await page.unroute('**/graphql');
  await app.tryAgain(row('Salt & Ember'));

  // The error must leave the row in place, because the second attempt below swipes the same one.
  await app.troubleNext('deleteConvoLink', { answer: 'error' });
  await remove('Salt & Ember');
  await page.getByText("We couldn't delete this conversation.").waitFor();
  // This time the response gets lost, and the row must still disappear.
  await app.troubleNext('deleteConvoLink', { answer: 'lost' });
  await remove('Salt & Ember');
  await row('Salt & Ember').waitFor({ state: 'detached' });
  // Leaving and reopening the list checks that the deleted chat doesn't return. Another row is
  // awaited first, since an empty list would pass too.
  await back('app-chat');
  await button('Chats').tap();
  await row('The Blue Room').waitFor();
  deepEqual((await names()).includes('Salt & Ember'), false);
});
