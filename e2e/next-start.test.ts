/*
 * Checks what the places tab shows at a start, when it has the places of the last visit before the
 * backend has answered. Each test loads the list once, restarts with `startAgain` and then
 * controls when, or whether, new answers arrive. `holdAnswers` has to be called before the
 * restart, so that what appears until the release is known to be saved data. The tests cover an
 * unchanged and a changed category, a start offline, and a change of city by choice or by travel.
 */
import { deepEqual, equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import type { Route } from 'playwright-core';
import { useApp } from './app.ts';

const app = useApp();

const cards = () => app.page.locator('place-card');
/**
 * Reads the titles at once, without waiting, so callers first wait for a card.
 */
const titles = () => cards().getByRole('heading').allTextContents();
const list = () => app.page.locator('.ion-content-scroll-host');
/**
 * Leaves out paths that start with `/public`, so files from there still load while the answers are
 * held back.
 */
const backend = (url: URL) => url.origin === app.backend.address && !url.pathname.startsWith('/public');

/** Holds back all responses of the backend until the returned function is called. */
async function holdAnswers(answer = (route: Route) => route.continue()): Promise<() => void> {
  let release!: () => void;
  // All requests wait for this one promise. Once it is resolved it stays so, and later requests go
  // straight on to `answer`.
  const released = new Promise<void>((resolve) => (release = resolve));
  await app.page.route(backend, async (route) => {
    await released;
    await answer(route);
  });
  return release;
}

/** Restarts the app once it has saved the listed places for the next start. */
async function startAgain(): Promise<void> {
  // Reloading before the entry exists would start the app without any saved places, and the tests
  // would check nothing.
  await app.page.waitForFunction(`localStorage['CapacitorStorage.last-places-visit']`);
  await app.page.reload();
}

test('starts with the places of the last visit, and updates them without moving them', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await app.chooseCity('Cape Town');
  await page.getByRole('tab', { name: 'Places' }).click();
  await cards().first().waitFor();
  const before = await titles();

  // Marks every summary in the new answers: `"summary":"Warm"` becomes `"summary":"New: Warm"`.
  // This tells an updated card from a saved one, although the place is the same.
  const release = await holdAnswers(async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replaceAll('"summary":"', '"summary":"New: ') });
  });
  await startAgain();
  await cards().first().waitFor();
  // No answer has been released yet, so these titles come from the phone. Their order has to match
  // too.
  deepEqual(await titles(), before);
  await page.locator('categories-bar').getByText('Drinks').waitFor();

  await list().evaluate((host) => host.scrollTo(0, 1000));
  const row = cards().filter({ has: page.getByRole('heading', { name: before[2] }) });
  // Measured after scrolling and before the release. If the update changed the height of anything
  // above this third place, or reset the scroll position, the box would differ.
  const place = await row.boundingBox();
  release();
  await row.getByText('New: ').waitFor();
  deepEqual(await row.boundingBox(), place);
  equal(await list().evaluate((host) => host.scrollTop), 1000);
  // Counts different ids, so a place that was listed both as saved and as new would lower the
  // number.
  equal(await page.evaluate(`new Set(store.getList('places').items.map(({ id }) => id)).size`), 20);
});

test('searches for the last category tapped, if the user changes it before the backend has responded', async () => {
  const { page } = app;
  const category = (name: string) => page.locator('categories-bar').getByRole('button', { name });
  await page.goto('/tabs/tabs/places');
  await cards().first().waitFor();
  const release = await holdAnswers();
  await startAgain();
  await category('Coffee').click();
  // The saved places don't belong to the new category, so they have to go at once, even though
  // nothing can replace them yet.
  await cards().first().waitFor({ state: 'detached' });
  // Both choices are made while answers are held back. After the release, a late answer for
  // "Coffee" must not win over "Drinks".
  await category('Drinks').click();
  release();
  await cards().first().waitFor();
  equal(await page.locator('categories-bar [aria-pressed=true]').textContent(), 'Drinks');
  ok(await page.evaluate(`store.getList('places').items.every(({ categories }) => categories.includes('Drinks'))`));
});

test('shows the places of the last visit offline, and loads new ones after reconnecting', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places');
  await cards().first().waitFor();

  const connect = await app.startOffline();
  await startAgain();
  await page.getByText('No Internet!').waitFor();
  // A saved place has to be usable as well as visible: its opening hours can be opened without a
  // connection.
  await cards()
    .first()
    .getByRole('button', { name: /Open|Closed/ })
    .click();
  await page.locator('open-hours-modal').waitFor();
  await page.keyboard.press('Escape');

  const coffee = page.locator('categories-bar').getByRole('button', { name: 'Coffee' });
  await coffee.click();
  // The saved places can't answer this choice, so the app offers another attempt. When that fails
  // too, the category has to stay selected.
  await page.getByRole('button', { name: 'Try Again' }).click();
  await page.getByText('No internet has been detected!').waitFor();
  equal(await coffee.getAttribute('aria-pressed'), 'true');
  // The second tap clears the category, which brings back the saved places.
  await coffee.click();
  await cards().first().waitFor();

  await connect();
  // Cards are on the screen already, so they prove nothing here. The store's list shows that new
  // places have arrived.
  await page.waitForFunction(`store.getList('places')?.items.length`);
});

test('shows no places of the previous city after another one was chosen', async () => {
  const { page } = app;
  // Records each title as soon as it is drawn, so even places shown for a moment are noticed. The
  // script runs anew on every load, and after the last reload the set holds only titles from that
  // start.
  await page.addInitScript(`{
    globalThis.drawn = new Set();
    new MutationObserver(() => {
      for (const title of document.querySelectorAll('place-card h2')) drawn.add(title.textContent.trim());
    }).observe(document, { subtree: true, childList: true, characterData: true });
  }`);
  await page.goto('/tabs/tabs/places');
  await cards().first().waitFor();
  await startAgain();
  await cards().first().waitFor();
  const before = await titles();

  // Holding the answers back gives places of the previous city time to appear, should the app
  // still use them.
  const release = await holdAnswers();
  await app.chooseCity('London');
  await page.reload();
  await page.locator('search-bar').getByText('London').first().waitFor();
  release();
  await cards().first().waitFor();
  const drawn = await page.evaluate<string[]>('[...drawn]');
  // An empty set would meet the second condition without proving anything, hence the check of its
  // length.
  ok(drawn.length && !drawn.some((title) => before.includes(title)), drawn.join(', '));
});

test('replaces the saved places if the user has travelled to another city', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places');
  await cards().first().waitFor();
  const before = await titles();
  // Moves the phone to London without choosing a city, so the app has to notice the change from
  // the position alone.
  await page.context().setGeolocation({ latitude: 51.51, longitude: -0.13 });
  await startAgain();
  // Waits for the new list as well as the city, since the saved places may still be showing until
  // it arrives.
  await page.waitForFunction(`store.getObject('city')?.nearestCity === 'London' && store.getList('places')`);
  await cards().filter({ hasText: before[0] }).waitFor({ state: 'detached' });
  ok(!(await titles()).some((title) => before.includes(title)));
});
