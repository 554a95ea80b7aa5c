/*
 * Drives the venue page in a browser and checks visits to it: arriving by a tap or an address,
 * scrolling, moving on to another venue and going back. Pages stack up as `entity` elements and
 * are removed on the way back, so the tests count positions in that stack or wait for an element
 * to be detached before they go on. GraphQL requests share one address, so the tests tell them
 * apart by looking for the operation's name in the posted body. Listeners and routes are set up
 * before the tap or page load that triggers the request.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import type { Route } from 'playwright-core';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

/**
 * Reads `app.page` at each call. Earlier pages stay in the document below the current one, hence
 * `last()`.
 */
const venuePage = () => app.page.locator('entity').last();

// `card` and `name` are selectors: the list has its names in an `h2`, the row of nearby venues in
// a `strong`. The second case starts on a venue page, so the tap puts one `entity` on top of
// another.
for (const { from, path, card, name } of [
  { from: 'the list', path: '/tabs/tabs/places', card: 'place-card', name: 'h2' },
  { from: 'a row of venues nearby', path: '/place/venue-the-blue-room', card: 'entity-slider a', name: 'strong' },
]) {
  test(`shows a venue's name at once after a tap on its card in ${from}, then its details`, async () => {
    const { page } = app;
    await page.goto(path);
    await page.locator('place-card, venue-content').first().waitFor();
    await scrollTo(page, `${card} ${name}`);
    const first = page.locator(card).first();
    const title = await first.locator(name).innerText();
    // Must be in place before the tap. While this answer is outstanding, the heading can only come
    // from what the card already knew, and `venue-content` must not exist yet. Calling `answer()`
    // lets the details through.
    const answer = await app.holdBack('getEntity');
    await first.click();
    await venuePage().getByRole('heading', { name: title, level: 1 }).waitFor();
    equal(await venuePage().locator('venue-content').count(), 0);
    answer();
    await venuePage().locator('venue-quick-links').waitFor();
  });
}

test('shows a header with a back button once the page is scrolled by 50 px', async () => {
  const bar = venuePage().locator('ion-header');
  await app.page.goto('/place/venue-salt-ember');
  await venuePage().getByRole('heading', { level: 1 }).waitFor();
  // 49 and 50 are the two sides of the threshold; 0 and 200 check that the header disappears again
  // and also comes after a big jump. Neighbouring positions must differ, because scrolling to the
  // current position fires no scroll event and the promise below would never settle.
  for (const [position, opacity] of [
    [49, '0'],
    [50, '1'],
    [0, '0'],
    [200, '1'],
  ]) {
    // The listener is added before scrolling so that the event can't be missed. The animation
    // frame and the timeout after it let the page's own scroll handling finish before the opacity
    // is read.
    await app.page.evaluate(`new Promise(async (drawn) => {
      const area = await document.querySelector('entity ion-content').getScrollElement();
      area.addEventListener('scroll', () => requestAnimationFrame(() => setTimeout(drawn)), { once: true });
      area.scrollTo(0, ${position});
    })`);
    equal(await bar.evaluate((header) => header.style.opacity), opacity);
  }
  // The venue was opened by its address and not from a list, yet the back button has to lead to
  // the places.
  await bar.getByRole('button', { name: 'back' }).click();
  await app.page.waitForURL('**/places');
});

test('leaves the page of a venue that no longer exists, even if the app was opened with it', async () => {
  const { page } = app;
  const gone = page.locator('ion-toast').getByText("We couldn't find this place on Zelk!");
  // The share address can stand unescaped in `open`, because it contains no `&` that would end the
  // value.
  await page.goto('/tabs?user=ann&open=https://zelk-trovane.example/share/place?id=venue-the-last-ferry');
  await gone.waitFor();
  await page.waitForURL('**/tabs/tabs/discover');
  // Counted after the redirect, so a second notice shown on the way would be noticed.
  equal(await gone.count(), 1);

  // Opened by its own address, a missing venue leads to the places instead of the discover tab.
  await page.goto('/place/nowhere');
  await gone.waitFor();
  await page.waitForURL('**/tabs/tabs/places');
});

test('ignores the response for a venue whose page the user has already left', async () => {
  const { page } = app;
  const cards = page.locator('place-card');
  await page.goto('/tabs/tabs/places');
  await cards.nth(1).waitFor();
  let slow: Route | undefined;
  // Keeps the first `getEntity` request open by storing its route without answering. Once `slow`
  // is set, later requests fall through, so the second venue loads normally.
  await page.route('**/graphql', (route) => {
    if (slow || !route.request().postData()?.includes('getEntity(')) return route.fallback();
    slow = route;
  });
  // Waiting for this request before going back makes sure that the one held in `slow` belongs to
  // the first venue.
  const asked = page.waitForRequest((request) => !!request.postData()?.includes('getEntity('));
  await cards.first().getByRole('heading').click();
  await asked;
  await page.goBack();
  // Until the first venue's page is gone, `venuePage()` could still find it instead of the second
  // one.
  await venuePage().waitFor({ state: 'detached' });

  await cards.nth(1).getByRole('heading').click();
  await venuePage().locator('venue-quick-links').waitFor();
  const address = page.url();
  // A null record is the answer for a venue that doesn't exist. If the app still listened to it,
  // it would show the notice and leave the second venue's page.
  await slow!.fulfill({ json: { data: { getEntity: null } } });
  // Opening the options gives the late answer time to do harm, and shows that the second venue's
  // page still reacts, before the address is compared.
  await venuePage().locator('.top-row').getByRole('button', { name: 'Options' }).click();
  await page.locator('options-modal').waitFor();
  equal(page.url(), address);
  equal(await page.getByText("We couldn't find this place").count(), 0);
});

test('opens each venue on a new page, scrolled to the top, and goes back through all of them', async () => {
  const { page } = app;
  const [blue, ember] = ['The Blue Room', 'Salt & Ember'];
  const items = [
    { id: 'venue-the-blue-room', title: blue },
    { id: 'venue-salt-ember', title: ember },
  ];
  // Answers each search for places with both venues, so either page has a link to the other
  // whatever the backend holds.
  await page.route('**/graphql', (route) =>
    route.request().postData()?.includes('searchElasticPlaces(')
      ? route.fulfill({ json: { data: { searchElasticPlaces: { items, nextToken: null } } } })
      : route.fallback(),
  );
  const pages = page.locator('entity');
  await page.goto('/place/venue-the-blue-room');
  // Page 0 is The Blue Room. Index 0 taps Salt & Ember there and expects page 1; index 1 taps The
  // Blue Room on page 1 and expects page 2, a second page for the same venue.
  for (const [index, title] of [ember, blue].entries()) {
    // Deliberately leaves the quote and the bracket open: each use below completes the selector
    // and closes them.
    const latest = `document.querySelector('entity:last-of-type`;
    // Ends as soon as the link exists. Until then it scrolls the next unseen section into view,
    // and `void` keeps that result falsy so that the polling goes on.
    await page.waitForFunction(
      `${latest} entity-slider a') || void ${latest} zelk-section .unseen')?.scrollIntoView()`,
    );
    await pages.nth(index).locator('entity-slider a', { hasText: title }).first().click();
    await pages
      .nth(index + 1)
      .getByRole('heading', { name: title, level: 1 })
      .waitFor();
  }
  const scrolled = `document.querySelector('entity:last-of-type ion-content').getScrollElement().then((area) => area.scrollTop)`;
  equal(await page.evaluate(scrolled), 0);
  await page.goBack();
  await pages.nth(2).waitFor({ state: 'detached' });
  await pages.nth(1).getByRole('heading', { name: ember, level: 1 }).waitFor();
  await page.goBack();
  await pages.nth(1).waitFor({ state: 'detached' });
  await pages.first().getByRole('heading', { name: blue, level: 1 }).waitFor();
});

test("keeps the phone's clock readable on pictures, on modals and on the pages around", async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places?device=ios');
  await page.locator('place-card').first().waitFor();
  await app.clockIs('black');
  await page.waitForFunction('globalThis.utils');
  // `void` drops the return value, so `evaluate` neither waits for it nor has to serialise it.
  await page.evaluate(`void utils.openModal('search', {}, undefined, document.querySelector('ion-tabs'))`);
  await app.clockIs('white'); // the background behind a card modal is black
  await page.evaluate('utils.closeModal()');
  await app.clockIs('black');
  await page.locator('place-card').first().click();
  await app.clockIs('white');

  // Two modals lie on top of the venue page here. Closing them one at a time must bring back the
  // colour of the layer below: black for the search, then white for the picture.
  await app.openModal('search');
  await app.clockIs('black');
  await app.openModal('zelk-venue-criteria');
  await app.clockIs('white');
  await page.evaluate('utils.closeModal()');
  await app.clockIs('black');
  await page.evaluate('utils.closeModal()');
  await app.clockIs('white');
  await page.goBack();
  await app.clockIs('black');
});

test("keeps the phone's clock readable on a header that appears while scrolling, whatever its colour", async () => {
  const { page } = app;
  await page.setViewportSize({ width: 390, height: 500 }); // on a taller screen, the short list would not scroll
  for (const [path, clock] of [
    ['place/venue-the-blue-room', 'white'],
    ['place/venue-marigold-kitchen', 'black'],
    ['event/event-punchlines/DEFAULT', 'black'],
    ['user-saved-places/list-someday', 'black'],
  ] as const) {
    // The page is too short to scroll until its record has loaded, so retry until the scroll position is reached.
    const scrollTo = async (top: number) => {
      // Clears what the page recorded for the previous position before the next one is checked.
      await page.evaluate('phoneCalls = []');
      // Browsers limit `scrollTop` to what the content allows: if only 120 px can be scrolled,
      // setting 200 reads back as 120, the comparison fails and the wait tries again.
      await page.waitForFunction(`(async () => {
        const area = await document.querySelector('.floating + ion-content').getScrollElement();
        area.scrollTop = ${top};
        return area.scrollTop === ${top};
      })()`);
    };
    await page.goto(`/${path}?device=ios&user=ann`);
    await app.clockIs('white');
    await scrollTo(200);
    await app.clockIs(clock);
    await scrollTo(0);
    await app.clockIs('white');
  }
});
