/*
 * These tests build a plan for a day from places, change it and save it as a list. The page's
 * global `store` holds the plan: `planning-day-active` turns planning on, and `day-plan-list`
 * contains the places in order. The tests set these keys to get started, and read them back to see
 * when a change in the interface is really stored. Saving is also checked against the backend's
 * records, after a first attempt that fails.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator } from 'playwright-core';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const row = (title: string) => app.page.locator('ion-item-sliding', { hasText: title });

/**
 * Needs an active plan. Waiting for the bar to go ensures that a new plan can't start while the
 * old one is still closing.
 */
async function cancelPlan(): Promise<void> {
  await app.page.getByRole('button', { name: 'Cancel' }).click();
  await app.page.locator('ion-alert').getByRole('button', { name: 'Yes' }).click();
  await app.page.locator('day-plan-bar .bar').waitFor({ state: 'detached' });
}

async function drag(what: Locator, by: { x?: number; y?: number }): Promise<void> {
  // Hovering scrolls the element into view and waits until it stands still, so it must come before
  // measuring. It also puts the pointer on the centre, where the button is pressed.
  await what.hover();
  const { mouse } = app.page;
  const { x, y, width, height } = (await what.boundingBox())!;
  await mouse.down();
  // Moves in 12 steps rather than one jump, so the page sees a gesture. An element at x 300 with a
  // width of 40 and `by.x` of -120 is dragged from 320 to 200.
  await mouse.move(x + width / 2 + (by.x ?? 0), y + height / 2 + (by.y ?? 0), { steps: 12 });
  await mouse.up();
}

test('reorders and removes places of the day plan, and keeps the rest until the plan is cancelled', async () => {
  const { page } = app;
  // Gives the titles in stored order, or undefined if there is no list.
  const planned = () => page.evaluate(`store.getObject('day-plan-list')?.map(({ title }) => title)`);

  await page.goto('/tabs/tabs/places?user=ann');
  // The first card shows that the app has started, so `store` can be used.
  await page.locator('place-card').first().waitFor();
  await page.evaluate(`store.setKey('planning-day-active', true)`);
  await page.getByRole('button', { name: 'Add venues to your day plan...' }).waitFor();
  await page.evaluate(
    `store.setObject('day-plan-list', ['Harbour', 'Gallery', 'Vineyard'].map((title) => ({ id: title, title })))`,
  );
  await page.getByRole('button', { name: '3 places' }).click();

  await row('Gallery').waitFor();
  // Dragging by 120 px takes Harbour past both other rows to the third place.
  await drag(row('Harbour').locator('ion-reorder'), { y: 120 });
  await row('Harbour').getByText('3', { exact: true }).waitFor();
  // The new order is visible but not stored yet. That happens with "Done".
  deepEqual(await planned(), ['Harbour', 'Gallery', 'Vineyard']);
  await page.locator('day-plan-list-modal').getByRole('button', { name: 'Done' }).click();
  await row('Harbour').waitFor({ state: 'detached' });
  deepEqual(await planned(), ['Gallery', 'Vineyard', 'Harbour']);

  await page.getByRole('button', { name: '3 places' }).click();
  await drag(row('Vineyard').locator('ion-label'), { x: -120 });
  await page.getByRole('listitem').getByRole('button', { name: 'Remove Vineyard' }).click();
  await row('Vineyard').waitFor({ state: 'detached' });
  // Unlike the order, a removal is stored before "Done" is pressed.
  deepEqual(await planned(), ['Gallery', 'Harbour']);
  await page.locator('day-plan-list-modal').getByRole('button', { name: 'Done' }).click();

  // Answering "No" must leave the plan as it was.
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.locator('ion-alert').getByRole('button', { name: 'No' }).click();
  await page.locator('ion-alert').waitFor({ state: 'detached' });
  deepEqual(await planned(), ['Gallery', 'Harbour']);
  await cancelPlan();
  deepEqual(await planned(), undefined);
});

test('saves places planned on their cards and pages as a list, in the same order', async () => {
  const { page, backend } = app;
  const cards = page.locator('place-card');
  const addTo = (card: Locator) => card.getByRole('button', { name: 'Add To Plan' });
  const plan = () => page.evaluate(`store.setKey('planning-day-active', true)`);

  await page.goto('/tabs/tabs/places?user=ann');
  await cards.first().waitFor();
  await plan();
  await addTo(cards.first()).click();
  await page.getByRole('button', { name: '1 place' }).waitFor();
  await cancelPlan();

  // After a plan was cancelled, the next one starts empty.
  await plan();
  // The second place is added from its own page, and the first one afterwards from its card. The
  // plan's order therefore differs from that of the cards, which shows that the saved list follows
  // the plan.
  await cards.nth(1).getByRole('heading').click();
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await page.getByRole('button', { name: '1 place' }).waitFor();
  // The card must also notice that its place was added on the other page.
  await addTo(cards.nth(1)).waitFor({ state: 'detached' });
  await addTo(cards.first()).click();
  await page.getByRole('button', { name: '2 places' }).waitFor();
  // Read before saving, because the stored plan is gone afterwards.
  const planned = (await page.evaluate(`store.getObject('day-plan-list')`)) as { id: string; title: string }[];

  // Makes the first attempt fail while saving a place, so the second "Done" has to complete the
  // list.
  await app.troubleNext('createPlaceCollectionEntity', { answer: 'error' });
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByPlaceholder('List name...').fill('Saturday with Sam');
  await page.getByRole('button', { name: 'Ok', exact: true }).click();
  await page.getByText('Something went wrong creating your plan!').waitFor();
  // After the error, the form still contains the plan's title.
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('button', { name: 'Ok', exact: true }).click();

  const list = page.locator('user-saved-places');
  await list.getByRole('heading', { name: planned[0].title }).waitFor();
  await list.getByText('Saturday with Sam').first().waitFor();
  deepEqual(
    await list.locator('h2').allTextContents(),
    planned.map(({ title }) => title),
  );
  // The page for the new list has its id in the URL, which picks out this list's entries among all
  // those stored. Sorting by `orderIndex` restores their order, so a missing, doubled or misplaced
  // entry fails the comparison.
  const id = new URL(page.url()).searchParams.get('id');
  const entries = await storedRecords(backend, 'PlaceCollectionEntity');
  deepEqual(
    entries
      .filter(({ listId }) => listId === id)
      .sort((a, b) => a.orderIndex - b.orderIndex)
      .map(({ entityId }) => entityId),
    planned.map((place) => place.id),
  );

  // After a plan was saved, the next one starts empty.
  equal(await page.evaluate(`store.getObject('day-plan-list')`), null);
});
