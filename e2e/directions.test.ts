/*
 * Taps the directions and ride links of a place page and checks which outside page or app each
 * choice leads to. `open` answers the map and ride sites with empty pages, loads the place unless
 * a place page is already showing, and taps the link. `openedPage` then picks a choice from the
 * sheet and returns the address of the popup. Tests that open the sheet repeatedly wait for
 * `closed` in between, so that the next tap does not land on a sheet that is still leaving.
 */
import { deepEqual, equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

/**
 * Needs digits at both ends: `12 Shop, Kloof Street, Cape Town, South Africa, 8001` matches, but
 * not without its last number.
 */
const address = /^\d+ .+, Kloof Street, Cape Town, South Africa, \d+$/;

async function open(button: 'Directions' | 'Ride', query = ''): Promise<void> {
  const { page } = app;
  // The route belongs to the context, not the page, because the sites load in popups, which a
  // route on the page would not catch.
  await page.context().route(/google\.com|uber\.com|lyft\.com/, (route) => route.fulfill({ body: '' }));
  // On a place page nothing is reloaded, so `query` counts only for the first call of a test.
  // Later rounds keep the device chosen then.
  if (!page.url().includes('/place')) await page.goto(`/place/venue-marigold-kitchen${query}`);
  await page.locator('venue-quick-links').getByRole('button', { name: button }).tap();
}

const closed = (page: Page) => page.locator('ion-modal').waitFor({ state: 'detached' });

async function openedPage(name: string): Promise<URL> {
  const choice = app.page.locator('choice-sheet').getByText(name, { exact: true });
  // Listens before tapping, since a popup that opens at once would otherwise be missed.
  const [opened] = await Promise.all([app.page.waitForEvent('popup'), choice.tap()]);
  // A popup can start out blank, so its address is read only after it has moved to a web page.
  await opened.waitForURL(/http/);
  const url = new URL(opened.url());
  await opened.close();
  return url;
}

test('copies the address, opens a map, and closes the sheet on a swipe', async () => {
  const { page } = app;
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await open('Directions');
  await page.getByRole('button', { name: 'Copy' }).tap();
  await page.getByText('Copied!').waitFor();
  match(await page.evaluate<string>('navigator.clipboard.readText()'), address);

  const { hostname, searchParams } = await openedPage('Google');
  equal(hostname, 'www.google.com');
  match(searchParams.get('destination')!, /^-33\.\d+,18\.\d+$/);

  const sheet = (await page.locator('choice-sheet').boundingBox())!;
  // Drags from 15 pixels below the sheet's top to 15 above its bottom: with a top of 500 and a
  // height of 300, from 515 to 785.
  await touch(page, { x: 195, y: sheet.y + 15, byY: sheet.height - 30 });
  await closed(page);
});

test("opens a ride service in a browser, with the user's position for the pickup", async () => {
  const { page } = app;
  await open('Ride');
  const uber = await openedPage('Uber');
  equal(uber.hostname, 'm.uber.com');
  equal(uber.searchParams.get('dropoff[nickname]'), 'Zelk Ride - Marigold Kitchen');
  await closed(page);

  await open('Ride');
  const lyft = await openedPage('Lyft');
  equal(lyft.searchParams.get('pickup[latitude]'), '-33.92');
  equal(lyft.searchParams.get('destination[latitude]')?.slice(0, 4), '-33.');
  await page.locator('ion-loading').waitFor({ state: 'detached' });
});

test('asks a user who denied their location for it before a ride, and opens no page if they decline', async () => {
  const page = await app.newPhone({ permissions: [] });
  await open('Ride');
  await page.getByRole('button', { name: 'Lyft' }).tap();
  await page.locator('ion-alert').getByRole('button', { name: 'Not now' }).tap();
  await page.getByText('Your location could not be found').waitFor();
  await page.locator('ion-loading').waitFor({ state: 'detached' });
  // Only the app's own page may remain, as a ride site would have added a second one.
  equal(page.context().pages().length, 1);
});

test("opens the ride service's app on a phone, or its website if the app is not installed", async () => {
  const { page } = app;
  // `splice(0)` empties the log while reading it, so each round sees only the links opened since
  // the previous one.
  const openedLinks = `phoneCalls.splice(0).filter(({ name }) => name === 'AppLauncher.openUrl').map(({ args }) => args[0].url)`;
  for (const { name, installed, opens } of [
    { name: 'Uber', installed: true, opens: ['uber:'] },
    { name: 'Uber', installed: false, opens: ['https:'] },
    { name: 'Gett', installed: true, opens: ['gett:'] },
    { name: 'Gett', installed: false, opens: [] },
  ]) {
    await open('Ride', '?device=ios');
    await page.evaluate(`phoneAnswers = { 'AppLauncher.canOpenUrl': { value: ${installed} } }`);
    await page.getByRole('button', { name }).tap();
    await closed(page);
    if (!opens.length) await page.getByText('You do not have the Gett App!').waitFor();
    const links = await page.evaluate<string[]>(openedLinks);
    deepEqual(
      links.map((link) => new URL(link).protocol),
      opens,
    );
  }
});
