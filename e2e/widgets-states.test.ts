/*
 * Drives the widgets page in a browser and checks how the parts inside `states-demo` react to
 * scrolling and tapping. Each test loads the page anew, so none relies on where another left it.
 * The tests that open the page with `device=ios` read back through `calls` what it asked of the
 * phone, from its global list `phoneCalls`.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

/**
 * The name is pasted into source that runs in the page, so it must not contain a quote.
 */
const calls = (name: string) =>
  app.page.evaluate(`phoneCalls.filter((call) => call.name === '${name}').map(({ args }) => args[0].style)`);

test('a section is made when it is scrolled into view, and stays', async () => {
  const { page } = app;
  await page.goto('/widgets');
  const section = page.locator('states-demo zelk-section', { hasText: 'Nearby' });
  const venue = section.getByText('Salt & Ember');
  await section.getByRole('heading').waitFor({ state: 'attached' });
  // A section made too early needs time to show up, or the count of 0 would prove nothing.
  await page.waitForTimeout(300);
  equal(await section.locator('.slider').count(), 0);

  await section.scrollIntoViewIfNeeded();
  await venue.waitFor();
  await page.getByRole('heading', { name: 'States', exact: true }).scrollIntoViewIfNeeded();
  await page.waitForTimeout(300);
  equal(await venue.count(), 1);
});

test('a long text opens and closes with a tap on it or on its last line', async () => {
  const { page } = app;
  await page.goto('/widgets');
  const text = page.locator('states-demo read-more', { hasText: 'A small room' }).first();
  const end = text.getByText('until they are gone.');
  await text.getByRole('button', { name: 'Read more' }).tap();
  await end.waitFor();
  await end.tap();
  await text.getByRole('button', { name: 'Read more' }).waitFor();
  await text.getByText('Come early...').tap();
  await text.getByRole('button', { name: 'Read less' }).tap();
  await end.waitFor({ state: 'detached' });
});

test('a floating header comes once the page is scrolled by 50 px, and the status bar goes with it', async () => {
  const { page } = app;
  await page.goto('/widgets?device=ios');
  await page.locator('states-demo ion-content').scrollIntoViewIfNeeded();
  await page.waitForFunction(`globalThis.phoneCalls?.some(({ name }) => name === 'StatusBar.setStyle')`);

  // 49 and 50 lie on both sides of the threshold, and the second 49 checks the way back.
  for (const [position, opacity] of [
    [49, '0'],
    [50, '1'],
    [200, '1'],
    [49, '0'],
    [0, '0'],
  ]) {
    await page.evaluate(`document.querySelector('states-demo ion-content').scrollToPoint(0, ${position})`);
    await page.waitForTimeout(300);
    equal(await page.evaluate(`getComputedStyle(document.querySelector('states-demo ion-header')).opacity`), opacity);
  }
  // At least one call came before the loop, so its five positions added two at most: going from 50
  // to 200, or from 49 to 0, sets no new style.
  deepEqual(await calls('StatusBar.setStyle'), ['LIGHT', 'LIGHT', 'DARK']);
});

test('a tap ticks and does what it does', async () => {
  const { page } = app;
  await page.goto('/widgets?device=ios');
  await page.locator('states-demo').getByRole('button', { name: 'Plum Tree Bakery' }).tap();
  await page.locator('ion-toast').getByText('Plum Tree Bakery').waitFor();
  deepEqual(await calls('Haptics.impact'), ['LIGHT']);
});
