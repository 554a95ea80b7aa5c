/*
 * Tests the list of places as a user meets it: guide, filters, paging, opening hours and errors.
 * The main concern is that a card stays where the user left it, even if the list changes while a
 * venue covers it. For that, tests compare scroll positions or a card's box on the screen before
 * and after, and read the loaded items from the app's global "store". Some install a fake clock
 * before the page loads and move it forward, which makes venues open or close.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const cards = () => app.page.locator('place-card');
const list = () => app.page.locator('.ion-content-scroll-host');

/**
 * Waits for the first card, so it suits only searches that find something. Tests that expect an
 * empty or failed search load the page themselves.
 */
async function openPlaces(query = ''): Promise<void> {
  await app.page.goto(`/tabs/tabs/places${query}`);
  await cards().first().waitFor();
}

test('shows the guide to a new user once', async () => {
  const { page } = app;
  // Runs on every page load, but must reset the guide only on the first. removeItem() returns
  // undefined, which sessionStorage keeps as the text "undefined", so after the reload "??=" finds
  // a value and leaves the guide's state alone.
  await page.addInitScript(`sessionStorage.begun ??= localStorage.removeItem('CapacitorStorage.places-guide-modal')`);
  const guide = page.locator('zelk-explainer-modal');
  await openPlaces();
  await guide.getByText('Find your game-changing night out').waitFor();
  await guide.getByRole('button', { name: 'Next' }).tap();
  await guide.getByRole('button', { name: 'Next' }).tap();
  await guide.getByRole('button', { name: 'Done' }).waitFor();
  // A swipe to the right goes back one slide, which is why "Next" appears again in place of
  // "Done".
  await touch(page, { x: 80, y: 400, byX: 280 });
  await guide.getByRole('button', { name: 'Next' }).tap();
  await guide.getByRole('button', { name: 'Done' }).tap();
  await guide.waitFor({ state: 'detached' });

  await page.reload();
  // The introduction to the Places tab must not open again: it would cover the card and take the tap.
  await cards().first().getByRole('heading').click();
  await page.locator('entity').waitFor();
  equal(await guide.count(), 0);
});

test('keeps the scroll position when the user taps a quick link, and when they go back from a venue', async () => {
  const { page } = app;
  await openPlaces();
  await list().evaluate((host) => host.scrollTo(0, 300));
  const name = (await cards().nth(1).getByRole('heading').textContent())!;
  // Finds the card by its name rather than its position, so it remains the same card if the list
  // is drawn anew.
  const card = cards().filter({ has: page.getByRole('heading', { name }) });
  await card.getByRole('button', { name: /Open|Closed/ }).click();
  await page.locator('open-hours-modal').waitFor();
  await page.keyboard.press('Escape');
  await page.locator('open-hours-modal').waitFor({ state: 'detached' });

  const scrolled = () => list().evaluate((host) => host.scrollTop);
  // Measured after the first click, because Playwright may scroll a card into view before clicking
  // it.
  const before = await scrolled();
  await card.getByRole('heading').click();
  await page.locator('entity').getByRole('heading', { name }).first().waitFor();
  await page.goBack();
  // The venue must be gone completely, as the list may still be on its way back until then.
  await page.locator('entity').waitFor({ state: 'detached' });
  equal(await scrolled(), before);
});

test('keeps the scroll position if the next page loads while a venue is open', async () => {
  const { page } = app;
  await openPlaces();
  // Set up after the first results are there, so it holds back only the request for the next page,
  // which the scrolling below triggers.
  const release = await app.holdBack('searchElasticPlaces');
  // Cards are taken to be about 450 pixels high, so this brings the card with index 16 to the top,
  // at 7200 pixels.
  await list().evaluate((host) => host.scrollTo(0, 16 * 450));
  const name = (await page.evaluate(`store.getList('places').items[16].title`)) as string;
  const card = cards().filter({ has: page.getByRole('heading', { name, exact: true }) });
  const place = await card.boundingBox();
  await card.getByRole('heading').click();
  await page.locator('entity').getByRole('heading', { name }).first().waitFor();
  // The next page may arrive only when the list is hidden, since that is the case under test.
  await card.waitFor({ state: 'hidden' });
  release();
  await page.waitForFunction(`store.getList('places').items.length > 20`);
  await page.goBack();
  await page.locator('entity').waitFor({ state: 'detached' });
  await card.waitFor();
  deepEqual(await card.boundingBox(), place);
});

test('lets the user remove the filters one by one if no place matches them', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places?category=Coffee&cuisine=Sushi&price=4');
  await page.getByRole('heading', { name: 'No places found' }).waitFor();
  // Taking away these two filters must be enough to find places again, with the category "Coffee"
  // still selected.
  for (const name of ['cuisine', 'price']) {
    await page.getByRole('button', { name: `Remove ${name} filter` }).click();
  }
  await cards().first().waitFor();
  equal(await page.locator('categories-bar [aria-pressed=true]').textContent(), 'Coffee');
});

test('removes a category on a second tap at the same point', async () => {
  const { page } = app;
  await openPlaces();
  const chip = page.locator('categories-bar button').nth(3);
  // Measured once and used for both taps: the chip must not move away under the finger when it is
  // selected.
  const { x, y } = (await chip.boundingBox())!;
  await page.touchscreen.tap(x + 20, y + 20);
  await page.locator('search-bar .summary').waitFor();
  await cards().first().waitFor();
  await page.touchscreen.tap(x + 20, y + 20);
  await page.locator('search-bar .summary').waitFor({ state: 'detached' });
});

test('searches again for open places when the user returns to the app hours later', async () => {
  const { page } = app;
  // The clock must be installed before the page loads, so that the app never sees the real time.
  await page.clock.install({ time: new Date('2026-05-16T01:00') });
  await openPlaces('?openNow=true');
  const open = cards().getByRole('button', { name: /^Open/ });
  const closed = cards().getByRole('button', { name: /^Closed/ });
  await open.nth(1).waitFor();
  equal(await closed.count(), 0);
  const atNight = await cards().first().getByRole('heading').textContent();

  // Moves from one o'clock at night to ten in the morning. The labels on the cards change first,
  // and the list itself only once the app becomes visible again.
  await page.clock.fastForward('09:00:00');
  await closed.first().waitFor();
  await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  await cards().filter({ hasText: atNight! }).waitFor({ state: 'detached' });
  await open.nth(1).waitFor();
  equal(await closed.count(), 0);
});

test('keeps the scroll position in a list of open places if the user goes back to it hours later', async () => {
  const { page } = app;
  const ids = () => page.evaluate(`store.getList('places').items.map(({ id }) => id)`) as Promise<string[]>;
  await page.clock.install({ time: new Date('2026-05-22T20:40') });
  await openPlaces('?openNow=true');
  // Scrolls 130 pixels into the card with index 15, so a jump to the edge of a card would be
  // noticed as well.
  await list().evaluate((host) => host.scrollTo(0, 15 * 450 + 130));
  await page.waitForFunction(`store.getList('places').items.length > 20`);
  const before = await ids();
  const name = (await page.evaluate(`store.getList('places').items[15].title`)) as string;
  const card = cards().filter({ has: page.getByRole('heading', { name, exact: true }) });
  await card.getByRole('heading').click();
  await page.locator('entity').getByRole('heading', { name }).first().waitFor();

  // Moves from 20:40 to 23:10 while the venue still covers the list.
  await page.clock.fastForward('02:30:00');
  await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  await page.goBack();
  await page.locator('entity').waitFor({ state: 'detached' });
  const place = await card.boundingBox();
  // The user returns hours later. Many venues above this card have closed meanwhile, and disappear from the list, but
  // the card must not move on the screen.
  await page.waitForFunction(`store.getList('places').items[15].id !== '${before[15]}'`);
  await page.waitForFunction(`document.querySelector('places .ion-content-scroll-host').scrollTop < 15 * 450`);
  deepEqual(await card.boundingBox(), place);

  await list().evaluate((host) => host.scrollTo(0, host.scrollHeight));
  await page.waitForFunction(`store.getList('places').items.length > ${before.length}`);
  const after = await ids();
  // Pages loaded after the list was renewed must not repeat places that it already contains.
  equal(new Set(after).size, after.length);
});

test('offers a wider search if there are few places nearby', async () => {
  const { page } = app;
  await openPlaces('?cuisine=Sushi&price=3');
  // Waits for a number other than 0, so the comparison at the end starts from a finished search.
  const found = await page.waitForFunction(`store.getList('places')?.items.length`);
  const before = await found.jsonValue();
  await list().evaluate((host) => host.scrollTo(0, host.scrollHeight));
  await page.getByRole('button', { name: 'Do it!' }).click();
  await page.waitForFunction(`store.getList('places')?.items.length > ${before}`);
});

test('offers a retry after a failed search', async () => {
  const { page } = app;
  // Fail only the search that fills the list. It has a sort order, unlike the search that checks whether the city has
  // any places.
  await page.route('**/graphql', (route) => {
    if (!route.request().postDataJSON().variables.input?.sort) return route.fallback();
    // GraphQL reports errors in the body of a successful response, so this fails the search
    // without a failed request.
    return route.fulfill({ json: { data: null, errors: [{ message: 'Failed for a test' }] } });
  });
  await page.goto('/tabs/tabs/places');
  await page.getByRole('button', { name: 'Try Again' }).waitFor();
  // The route would fail the second attempt as well, so it must go before the tap on "Try Again".
  await page.unrouteAll();
  await page.getByRole('button', { name: 'Try Again' }).click();
  await cards().first().waitFor();
});
