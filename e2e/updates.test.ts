/*
 * Tests the news feed of a venue with failing, slow and repeated requests. Both the first and the
 * second page fail once and are retried, then one item is opened and closed, and finally the app
 * moves to another venue's feed while the answer is held back. The steps build on each other
 * within one page, without a reload.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('loads news page by page, offers a retry after a failure, and opens a news item on a tap', async () => {
  const { page } = app;
  // Looked up anew on each use: after the move to another venue it means the newest feed in the
  // DOM, even if the first one is still there.
  const feed = page.locator('updates').last();
  const rows = feed.locator('ion-item');
  const tryAgain = page.getByRole('button', { name: 'Try Again' });
  await app.troubleNext('listUpdatesByDate', { answer: 'error' });
  await page.goto('/updates/entity-venue-the-blue-room?user=ann');
  await tryAgain.click();
  await rows.nth(19).waitFor();
  equal(await rows.count(), 20);
  await app.troubleNext('listUpdatesByDate', { answer: 'error' });
  await rows.last().scrollIntoViewIfNeeded();
  await tryAgain.click();
  await rows.nth(24).waitFor();
  await feed.getByText('Loading more').waitFor({ state: 'detached' });

  const counted = app.answerTo('addViewCount');
  // Two quick clicks must open the item once, which is why exactly one `addViewCount` call is
  // expected below.
  await rows.first().dblclick();
  const update = page.locator('update-modal');
  await update.getByText('Signal Road is now a drink').waitFor();
  await counted;
  equal(await app.callsOf('addViewCount'), 1);
  await update.getByRole('button', { name: 'Close' }).click();
  await update.waitFor({ state: 'detached' });

  // The list for another venue starts empty: it must not show the first venue's updates.
  const answer = await app.holdBack('listUpdatesByDate');
  await page.evaluate(`utils.showToast('More news', 0, '', ['updates', 'entity-venue-salt-ember'])`);
  await page.getByRole('button', { name: 'Go' }).click();
  await page.waitForURL('**/updates/entity-venue-salt-ember');
  await feed.locator('ion-spinner').waitFor();
  // `count` does not wait, so the held-back answer is what makes this moment observable: spinner
  // shown, no rows yet.
  equal(await rows.count(), 0);
  answer();
  await rows.getByText('The first asparagus').waitFor();
  equal(await rows.count(), 2);
});
