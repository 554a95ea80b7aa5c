/*
 * Cuts the connection in different ways and checks what the user still sees. Two tests switch the
 * whole browser context offline and back, the third makes the backend drop one kind of request
 * while everything else works. They wait for the toast code or the saved data before causing
 * trouble, since neither could be loaded afterwards.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('shows a notice while the connection is lost', async () => {
  const { page } = app;
  await page.goto('/tabs');
  // The code that shows toasts loads after the first page.
  await page.waitForFunction("customElements.get('ion-toast')");
  await page.context().setOffline(true);
  const notice = page.getByText('No Internet!');
  await notice.waitFor();
  await page.context().setOffline(false);
  await notice.waitFor({ state: 'detached', timeout: 2000 });
});

test('keeps the scroll position of a list when the connection is lost, and loads more after reconnecting', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places');
  await page.locator('place-card').first().waitFor();
  await page.waitForFunction("customElements.get('ion-toast')");
  const list = page.locator('.ion-content-scroll-host');
  await list.evaluate((host) => host.scrollTo(0, 2000));
  await page.context().setOffline(true);
  await page.getByText('No Internet!').waitFor();
  // An exact match shows that the notice has neither rebuilt nor moved the list.
  equal(await list.evaluate((host) => host.scrollTop), 2000);

  await list.evaluate((host) => host.scrollTo(0, host.scrollHeight));
  await list.getByRole('button', { name: 'Try Again' }).waitFor();
  await page.context().setOffline(false);
  // Nobody taps "Try Again" here: the list has to grow past 20 items by itself after the
  // reconnect.
  await page.waitForFunction(`store.getList('places').items.length > 20`);
  await list.getByRole('button', { name: 'Try Again' }).waitFor({ state: 'detached' });
});

test('shows the saved cities if the request for them fails', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await page.waitForFunction(`localStorage['CapacitorStorage.zelkstorage-list-cities']`);

  // The browser repeats a dropped request on each connection that it has kept open, up to six.
  const trouble = { answer: 'drop', operation: 'listCitys', times: 8 };
  await fetch(`${app.backend.address}/test/next`, { method: 'POST', body: JSON.stringify(trouble) });
  // Listens before the reload, or the failed request could be missed. Waiting for it ensures that
  // the cities below don't come from a fresh answer.
  const lost = page.waitForEvent('requestfailed', (request) => !!request.postData()?.includes('listCitys'));
  await page.reload();
  await lost;
  await app.openModal('locations-list');
  await page.locator('locations-list cities-bar').getByText('Cape Town').waitFor();
});
