import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { drawnMap } from './drawn-map.ts';
import { touch } from './touch.ts';

const app = useApp();

const map = () => app.page.locator('map-box');
const venues = () => map().locator('.marker.place');
const sheet = () => app.page.locator('event-summary');

/** Opens the map of Cape Town, and waits until it is drawn. */
async function openMap(): Promise<void> {
  const { page } = app;
  await page.goto('/tabs/tabs/places');
  await page.getByRole('button', { name: 'Map View' }).waitFor();
  await app.chooseCity('Cape Town');
  await page.getByRole('button', { name: 'Map View' }).click();
  await drawnMap(page);
}

/**
 * Makes the map find ten venues: two at opposite ends of the city, and eight in a ring around the city's centre.
 * `apart` is the radius of the ring in kilometres; 0 puts its venues at one address.
 */
async function gatherVenues(apart = 0.12): Promise<void> {
  await app.page.route('**/graphql', async (route) => {
    const { input } = route.request().postDataJSON().variables;
    if (input?.limit !== 400) return route.fallback();
    const response = await route.fetch();
    const answer = await response.json();
    const found = answer.data.searchElasticPlaces;
    found.items = found.items.slice(0, 10).map((venue: object, i: number) => {
      const [km, turn] = i < 2 ? [3, i * Math.PI] : [apart, (i * Math.PI) / 4];
      const [east, north] = [km * Math.cos(turn), km * Math.sin(turn)];
      return { ...venue, location: { lat: -33.9249 + north / 111, lon: 18.4241 + east / 92 } };
    });
    await route.fulfill({ response, json: answer });
  });
}

async function tapCluster(): Promise<void> {
  const { width, height } = (await map().boundingBox())!;
  // The cluster is slightly above the map's centre, because the cards at the bottom take more room than the buttons at
  // the top.
  await app.page.touchscreen.tap(width / 2, height / 2 - 35);
}

test('splits a tapped cluster into venues, and opens a sheet with directions for a tapped venue', async () => {
  const { page } = app;
  await gatherVenues();
  await openMap();
  await venues().nth(1).waitFor();
  equal(await venues().count(), 2);

  await tapCluster();
  await venues().nth(7).waitFor();

  const venue = venues().nth(3);
  const name = (await venue.getAttribute('aria-label'))!;
  await venue.click();
  await sheet().getByRole('heading', { name }).waitFor();
  await sheet().getByRole('button', { name: 'Get Directions' }).click();
  await page.locator('directions').getByText('Waze').waitFor();
  equal(await sheet().count(), 0);
});

test('returns to the map after a swipe back from the page of a venue', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places?device=ios');
  await page.getByRole('button', { name: 'Map View' }).tap();
  await map().locator('map-cards carousel-slide').first().tap();
  await page.getByRole('button', { name: 'Details' }).tap();
  const venue = page.locator('entity');
  await venue.locator('ion-content').waitFor();
  await page.waitForFunction(`document.querySelector('app-tabs.ion-page-hidden')`);
  await touch(page, { x: 4, y: 400, byX: 330 });
  await venue.waitFor({ state: 'detached' });
  equal(await map().isVisible(), true);
});

test('shows the cards of all venues at one address when their cluster or marker is tapped', async () => {
  await gatherVenues(0);
  await openMap();
  await venues().nth(1).waitFor();
  const cards = map().locator('map-cards carousel-slide');
  equal(await cards.count(), 10);
  await tapCluster();
  await cards.nth(8).waitFor({ state: 'detached' });
  equal(await cards.count(), 8);

  // After zooming in, the cards of all venues are visible again, not only those of the tapped cluster.
  for (let i = 0; i < 3; i++) await map().locator('canvas').press('Shift+Equal');
  await cards.nth(9).waitFor();
  await map().getByRole('button', { name: '8 places at this address' }).click();
  await cards.nth(8).waitFor({ state: 'detached' });
  equal(await cards.count(), 8);
});

test('zooms to the user and the nearest place on "Show where I am", not to the whole city', async () => {
  const { page } = app;
  await gatherVenues();
  await openMap();
  // The nearest place is west of the user. The first place of the list is at the eastern end of the city.
  await page.context().setGeolocation({ latitude: -33.9249, longitude: 18.4045 });
  await map().getByRole('button', { name: 'Show where I am' }).click();
  await page.waitForFunction(`document.querySelector('.marker.user').getBoundingClientRect().x > 300`);
});

test('moves the map when a card is swiped, and changes the card when the map is dragged', async () => {
  const { page } = app;
  await gatherVenues();
  await openMap();
  const card = map().locator('.swiper-slide-active h3');
  const user = map().locator('.marker.user');
  const left = async () => (await user.boundingBox())!.x;

  const [firstCard, firstPlace] = [await card.innerText(), await user.getAttribute('style')];
  await touch(page, { x: 300, y: 700, byX: -220 });
  await card.filter({ hasNotText: firstCard }).waitFor();
  await map().locator(`.marker.user:not([style="${firstPlace}"])`).waitFor();

  // Dragging the map changes the card, but the new card must not move the map.
  const [secondCard, before] = [await card.innerText(), await left()];
  await touch(page, { x: 300, y: 450, byX: -150 });
  await card.filter({ hasNotText: secondCard }).waitFor();
  await map().getByRole('button', { name: 'Filters' }).click();
  await page.locator('search-filter-modal').waitFor();
  equal(await left(), before - 150);
});

test('shows the list and a toast if the map can’t be drawn or its style never loads', async () => {
  const { page } = app;
  const listComesBack = async () => {
    await page.getByText("We couldn't open the map.").waitFor({ timeout: 30_000 });
    await map().waitFor({ state: 'detached' });
  };
  await page.route('**/styles/v1/**', () => undefined);
  await page.goto('/tabs/tabs/places');
  await page.getByRole('button', { name: 'Map View' }).click();
  await listComesBack();

  await page.addInitScript(`HTMLCanvasElement.prototype.getContext = () => null`);
  await page.reload();
  await page.getByRole('button', { name: 'Map View' }).click();
  await listComesBack();
});
