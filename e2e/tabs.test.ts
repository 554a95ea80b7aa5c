/*
 * Drives the tab bar partly by taps and partly through the page's own `store` and `utils`, which
 * lets a test change the city, a counter or a toast without a matching backend event. The results
 * are read from the address, the tab buttons and the recorded phone calls.
 */
import { deepEqual } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const tabNames = () => app.page.evaluate(`[...document.querySelectorAll('ion-tab-button')].map(({ tab }) => tab)`);

test('hides the tabs that have no content in the chosen city, even the open one', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await page.getByRole('tab', { name: 'Events' }).click();
  await page.waitForURL('**/events');
  // Wait for the app's own city first, because it could otherwise replace the one set here.
  await page.waitForFunction(`store.getObject('city')`);
  await page.evaluate(`store.setObject('city', { title: 'Stellenbosch', config: { places: true, events: false } })`);
  await page.waitForURL('**/discover');
  deepEqual(await tabNames(), ['discover', 'places', 'slider', 'account']);

  // A city without a `config` hides nothing, so the Events tab has to come back.
  await page.evaluate(`store.setObject('city', { title: 'around me' })`);
  await page.getByRole('tab', { name: 'Events' }).waitFor();
});

test('clears only the badge of the tab that is opened', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await page.getByRole('tab', { name: 'Discover' }).waitFor();
  await page.evaluate(`store.updateCounter('bookings', 3)`);
  const badge = page.locator('ion-tab-bar ion-badge');
  await badge.getByText('3').waitFor();
  await page.getByRole('tab', { name: 'Places' }).click();
  await page.locator('place-card').first().waitFor();
  await badge.getByText('3').waitFor();
  await page.getByRole('tab', { name: 'Profile' }).click();
  await badge.waitFor({ state: 'detached' });
});

test('opens a tapped tab while a page of another tab is still loading', async () => {
  const { page } = app;
  await page.goto('/tabs?user=ann');
  await page.getByRole('tab', { name: 'Places' }).click();
  await page.locator('place-card').first().waitFor();
  await page.evaluate(`void utils.showToast('', 0, '', ['tabs/tabs/account/bookings'])`);
  const go = page.getByRole('button', { name: 'Go', exact: true });
  await go.waitFor();
  // This handler never answers, so scripts requested from now on stay pending and the bookings
  // page can't finish loading. It comes after the places have loaded, which need their scripts.
  await page.route('**/*.js', () => undefined);
  await Promise.all([page.waitForRequest('**/*.js'), go.click()]);
  await page.getByRole('tab', { name: 'Discover' }).click();
  await page.waitForURL('**/discover');
});

for (const { start, asks } of [
  { start: 1, asks: [] },
  { start: 40, asks: ['InAppReview.requestReview'] },
  { start: 41, asks: [] },
]) {
  test(`${asks.length ? 'asks' : 'does not ask'} for a review of the app at start ${start}`, async () => {
    const { page } = app;
    const starts = "localStorage['CapacitorStorage.appOpenedCount']";
    await page.clock.install();
    // The app adds one to the stored count, so 39 is stored to test start 40. A first start has
    // nothing stored.
    if (start > 1) await page.addInitScript(`${starts} = ${start - 1}`);
    await page.goto('/tabs?device=ios');
    await page.getByText('Zodavur', { exact: true }).waitFor();
    await page.waitForFunction(`${starts} === '${start}'`);
    // Ten seconds pass on the fake clock, so a delayed request for a review would show up in the
    // cases that expect none, too.
    await page.clock.runFor(10_000);
    deepEqual(await page.evaluate(`phoneCalls.map(({ name }) => name).filter((name) => /Review/.test(name))`), asks);
  });
}
