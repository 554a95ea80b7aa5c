import { deepEqual } from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator } from 'playwright-core';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const row = (title: string) => app.page.locator('ion-item-sliding', { hasText: title });

async function drag(what: Locator, by: { x?: number; y?: number }): Promise<void> {
  await what.hover();
  const { mouse } = app.page;
  const { x, y, width, height } = (await what.boundingBox())!;
  await mouse.down();
  await mouse.move(x + width / 2 + (by.x ?? 0), y + height / 2 + (by.y ?? 0), { steps: 12 });
  await mouse.up();
}

test('a planned day is put in order, shortened and kept', async () => {
  const { page } = app;
  const planned = () => page.evaluate(`store.getObject('day-plan-list')?.map(({ title }) => title)`);

  await page.goto('/tabs?user=ann');
  await page.getByText('Zodavur', { exact: true }).waitFor();
  await page.evaluate(`store.setKey('planning-day-active', true)`);
  await page.getByRole('button', { name: 'Add venues to your day plan...' }).waitFor();
  await page.evaluate(
    `store.setObject('day-plan-list', ['Harbour', 'Gallery', 'Vineyard'].map((title) => ({ id: title, title })))`,
  );
  await page.getByRole('button', { name: '3 places' }).click();

  await row('Gallery').waitFor();
  await drag(row('Harbour').locator('ion-reorder'), { y: 120 });
  await row('Harbour').getByText('3', { exact: true }).waitFor();
  deepEqual(await planned(), ['Harbour', 'Gallery', 'Vineyard']);
  await page.locator('day-plan-list-modal').getByRole('button', { name: 'Done' }).click();
  await row('Harbour').waitFor({ state: 'detached' });
  deepEqual(await planned(), ['Gallery', 'Vineyard', 'Harbour']);

  await page.getByRole('button', { name: '3 places' }).click();
  await drag(row('Vineyard').locator('ion-label'), { x: -120 });
  await row('Vineyard').getByRole('button', { name: 'Remove' }).click();
  await row('Vineyard').waitFor({ state: 'detached' });
  deepEqual(await planned(), ['Gallery', 'Harbour']);
  await page.locator('day-plan-list-modal').getByRole('button', { name: 'Done' }).click();

  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: '2 places' }).waitFor({ state: 'detached' });
  deepEqual(await planned(), undefined);
});

test('a finished plan becomes a list of the user, in its order and with all places', async () => {
  const { page, backend } = app;
  const places = ['the-blue-room', 'salt-ember', 'marigold-kitchen'].map((name) => ({
    id: `venue-${name}`,
    title: name,
  }));

  await page.goto('/tabs?user=ann');
  await page.getByText('Zodavur', { exact: true }).waitFor();
  await page.evaluate(`store.setKey('planning-day-active', true)`);
  await page.evaluate(`store.setObject('day-plan-list', ${JSON.stringify(places)})`);
  const finish = async () => {
    await page.getByRole('button', { name: 'Done' }).click();
    await page.getByPlaceholder('List name...').fill('Saturday with Sam');
    await page.getByRole('button', { name: 'Ok' }).click();
  };

  await app.troubleNext('createPlaceCollectionEntity', { answer: 'error' });
  await finish();
  await page.getByText('Something went wrong creating your plan!').waitFor();
  await finish();
  await page.waitForURL(/user-saved-places\?id=/);

  const id = new URL(page.url()).searchParams.get('id');
  const entries = await storedRecords(backend, 'PlaceCollectionEntity');
  deepEqual(
    entries
      .filter(({ listId }) => listId === id)
      .sort((a, b) => a.orderIndex - b.orderIndex)
      .map(({ entityId }) => entityId),
    places.map((place) => place.id),
  );
});
