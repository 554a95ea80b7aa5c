import { equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const map = () => app.page.locator('map-box');
const venues = () => map().locator('.marker.place');
const cards = () => map().locator('map-card');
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
      const [east, north] = [[-5, -5], [5, 5]][i] ?? [0.12 * Math.cos(i * 0.785), 0.12 * Math.sin(i * 0.785)];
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
