/*
 * Checks in a browser that a search narrows the list of loyalty cards, and that clearing the text
 * brings all of them back, even if the answer to an abandoned search arrives later.
 */
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const cards = () => app.page.locator('loyalty-business-card');
const card = (name: string) => cards().filter({ hasText: name });

test('the cards are searched by name, until the text is gone', async () => {
  const { page } = app;
  await page.goto('/loyalty?user=ann');
  await card('Salt & Ember Houses').waitFor();
  const search = page.locator('loyalty input');
  await search.fill('night');
  await card('Salt & Ember Houses').waitFor({ state: 'detached' });
  await card('Night Garden Bars').tap();
  await page.waitForURL('**/loyalty/*%23publisher-night-garden');
  await page.goBack();

  // Without a text, an answer that is still on its way comes too late.
  const letAnswer = await app.holdBack('searchLoyaltyCards');
  const isSearching = page.waitForRequest((request) => !!request.postData()?.includes('harbour*'));
  await search.fill('harbour');
  await isSearching;
  // The text is cleared only after the request has been sent; otherwise there might be no late
  // answer to ignore.
  await search.fill('');
  await card('Salt & Ember Houses').waitFor();
  const isAnswered = page.waitForResponse((response) => !!response.request().postData()?.includes('harbour*'));
  letAnswer();
  // Waits for the complete body, so the tap below happens after the late answer has arrived.
  await (await isAnswered).finished();
  await card('Salt & Ember Houses').tap();
  await page.waitForURL('**/loyalty/*%23publisher-salt-and-ember');
});
