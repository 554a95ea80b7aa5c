/*
 * Checks the user's own events, which appear either as the next event's card or as a row in the
 * list. One test removes events and restarts the app, and the other compares the rows drawn from
 * saved data with those present after the response. `next` and `row` look up the two forms by
 * title, and `remove` works on either.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const next = (title: string) => app.page.locator('next-event-card').filter({ hasText: title });
const row = (title: string) => app.page.locator('own-event-row').filter({ hasText: title });

async function remove(event: ReturnType<typeof row>): Promise<void> {
  await event.waitFor();
  // An element that isn't visible has no box, hence the wait above. The swipe starts 340 pixels
  // into the element and 20 below its top, and goes 200 to the left to uncover the button.
  const { x, y } = (await event.boundingBox())!;
  await touch(app.page, { x: x + 340, y: y + 20, byX: -200 });
  await event.getByRole('button', { name: 'Remove' }).dblclick();
}

test('replaces a removed next event by the one after it, even after a restart', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/events?user=ann');
  await remove(row('Disco for Beginners'));
  await row('Disco for Beginners').waitFor({ state: 'detached' });
  await remove(next('Piano After Dark'));
  await next('Punchlines').waitFor();
  // An event is shown in one place at a time: once it has moved up to the card, its row has to go.
  await row('Punchlines').waitFor({ state: 'detached' });

  await page.goto('/tabs/tabs/account/events');
  await next('Punchlines').waitFor();
  equal(await row('Disco for Beginners').count(), 0);
});

test('shows saved events and tickets at once, and keeps their rows when the response arrives', async () => {
  const { page } = app;
  const tickets = page.locator('own-tickets ion-item');
  await page.goto('/my-event/tickets?user=ann');
  await tickets.first().waitFor();
  await page.locator('ion-segment-button', { hasText: 'Events' }).tap();
  await row('Sunrise on the Ridge').waitFor();

  // With the answer held back, the rows that appear after this restart can come only from saved
  // data.
  const answer = await app.holdBack('GetUser');
  await page.goto('/my-event/tickets');
  await tickets.first().waitFor();
  await page.locator('ion-segment-button', { hasText: 'Events' }).tap();
  await row('Sunrise on the Ridge').waitFor();
  // The mark sits on the element itself. If the response made the list draw its rows anew, the
  // mark would be lost and the count at the end would be 0.
  await row('Sunrise on the Ridge').evaluate((element) => element.setAttribute('data-saved', ''));
  // Starts waiting before the answer is released, so that it can't arrive unnoticed.
  const answered = app.answerTo('userEvents');
  answer();
  await answered;
  await row('Sunrise on the Ridge').tap();
  await page.waitForURL('**/my-event/*%23*');
  equal(await page.locator('own-event-row[data-saved]').count(), 1);
});
