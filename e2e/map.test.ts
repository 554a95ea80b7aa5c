import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const map = () => app.page.locator('map-box');
const venues = () => map().locator('.marker.place');
const cards = () => map().locator('map-cards button');
const sheet = () => app.page.locator('event-summary');
const title = `store.getObject('city').title`;

/** The whole of Cape Town, once the map is drawn. */
async function openMap(): Promise<void> {
  const { page } = app;
  await page.goto('/tabs/tabs/places');
  await page.getByRole('button', { name: 'Map View' }).waitFor();
  await page.evaluate(
    `store.setObject('city', store.getList('cities').items.find(({ title }) => title === 'Cape Town'))`,
  );
  await page.getByRole('button', { name: 'Map View' }).click();
  await drawn();
}

async function drawn(): Promise<void> {
  await map().locator('.overlay').waitFor();
  await map().locator('.overlay').waitFor({ state: 'detached', timeout: 30_000 });
}

/** Lets the map find eight venues around a square in the middle, and two at the ends of the city. */
async function gatherVenues(): Promise<void> {
  await app.page.route('**/graphql', async (route) => {
    const { input } = route.request().postDataJSON().variables;
    if (input?.limit !== 400) return route.fallback();
    const response = await route.fetch();
    const answer = await response.json();
    const found = answer.data.searchElasticPlaces;
    found.items = found.items.slice(0, 10).map((venue: object, i: number) => {
      const [km, turn] = i < 2 ? [3, i * Math.PI] : [0.12, (i * Math.PI) / 4];
      const [east, north] = [km * Math.cos(turn), km * Math.sin(turn)];
      return { ...venue, location: { lat: -33.9249 + north / 111, lon: 18.4241 + east / 92 } };
    });
    await route.fulfill({ response, json: answer });
  });
}

test('a cluster comes apart, and a venue tells about itself', async () => {
  const { page } = app;
  await gatherVenues();
  await openMap();
  await venues().nth(1).waitFor();
  equal(await venues().count(), 2);

  const { width, height } = (await map().boundingBox())!;
  // The cards take more room than the buttons.
  await page.touchscreen.tap(width / 2, height / 2 - 35);
  await venues().nth(7).waitFor();

  const venue = venues().nth(3);
  const name = (await venue.getAttribute('aria-label'))!;
  await venue.click();
  await sheet().getByRole('heading', { name }).waitFor();
  await sheet().getByRole('button', { name: 'Get Directions' }).click();
  await page.locator('directions').getByText('Waze').waitFor();
  equal(await sheet().count(), 0);
});

test('cards and map keep in step', async () => {
  const { page } = app;
  await gatherVenues();
  await openMap();
  const card = () => map().locator('.swiper-slide-active h3').innerText();
  const view = () =>
    map()
      .locator('.marker.user')
      .evaluate((marker) => marker.style.transform);

  const [firstCard, firstView] = [await card(), await view()];
  await touch(page, { x: 300, y: 700, byX: -220 });
  await until(async () => (await card()) !== firstCard && (await view()) !== firstView);

  // The cards follow a finger on the map, and leave it where it is.
  const secondCard = await card();
  await page.waitForTimeout(1000);
  await touch(page, { x: 300, y: 450, byX: -150 });
  await until(async () => (await card()) !== secondCard);
  const lastView = await view();
  await page.waitForTimeout(1000);
  equal(await view(), lastView);
});

async function until(isSo: () => Promise<boolean>): Promise<void> {
  for (let tries = 0; !(await isSo()); tries++) {
    if (tries > 50) throw new Error('Nothing has changed');
    await app.page.waitForTimeout(100);
  }
}

test('the map and the list lead to each other, again and again', async () => {
  const { page } = app;
  const list = page.locator('places .ion-content-scroll-host');
  await openMap();
  equal(await map().locator('.marker.user').count(), 1);
  const cities = await map().locator('.marker.city').count();

  await map().getByRole('button', { name: 'Close the map' }).click();
  await map().waitFor({ state: 'detached' });
  await list.evaluate((element) => element.scrollTo(0, 2000));
  await page.getByRole('button', { name: 'Map View' }).click();
  await drawn();
  equal(await map().locator('canvas').count(), 1);
  equal(await map().locator('.marker.user').count(), 1);
  equal(await map().locator('.marker.city').count(), cities);
  await map().getByRole('button', { name: 'Close the map' }).click();
  equal(await list.evaluate((element) => element.scrollTop), 2000);
});

test('what is chosen on the map holds for the list', async () => {
  const { page } = app;
  await openMap();
  await filter('Coffee', 'Go wild ($$$$)');
  await map().getByText('No places found').waitFor();
  equal(await venues().count(), 0);

  await filter('All Price Ranges');
  await cards().first().waitFor();
  await map().getByRole('button', { name: 'Remove Coffee' }).waitFor();
  await map().getByRole('button', { name: 'Close the map' }).click();
  const category = page.locator('categories-bar [aria-pressed=true]', { hasText: 'Coffee' });
  await category.waitFor();

  await page.getByRole('button', { name: 'Map View' }).click();
  await map().getByRole('button', { name: 'Close the map' }).click();
  await map().waitFor({ state: 'detached' });
  equal(await category.count(), 1);

  async function filter(...choices: string[]): Promise<void> {
    await map().getByRole('button', { name: 'Filters' }).click();
    for (const name of [...choices, 'Filter']) {
      await page.locator('search-filter-modal').getByRole('button', { name, exact: true }).click();
    }
    await drawn();
  }
});

test('a link opens the map once', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places?openMap=true');
  await drawn();
  await page.getByRole('tab', { name: 'Discover' }).click();
  await map().waitFor({ state: 'hidden' });
  await page.getByRole('tab', { name: 'Places' }).click();
  await page.getByRole('button', { name: 'Map View' }).waitFor();
  equal(await map().count(), 0);
});

test('another city is a tap away', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places');
  await page.getByRole('button', { name: 'Map View' }).click();
  await drawn();
  await map().getByRole('button', { name: 'Cape Town' }).click();
  await map().locator('.city', { hasText: 'Cape Town' }).first().waitFor();
  await drawn();
  equal(await page.evaluate(title), 'Cape Town');
  equal(await map().locator('.marker.city', { hasText: 'Cape Town' }).count(), 0);
});

test('a browser that cannot draw the map goes back to the list', async () => {
  const { page } = app;
  await page.addInitScript(`HTMLCanvasElement.prototype.getContext = () => null`);
  await page.goto('/tabs/tabs/places');
  await page.getByRole('button', { name: 'Map View' }).click();
  await page.getByText("We couldn't open the map.").waitFor();
  await map().waitFor({ state: 'detached' });
});
