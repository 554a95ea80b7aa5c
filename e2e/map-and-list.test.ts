/*
 * Checks in a browser that the list of places and the map show the same search while the user
 * switches between them. Filters, the city, the area of the map and a midpoint search are set on
 * one side and looked for on the other, partly in the page and partly in the app's global `store`.
 * `drawnMap` is awaited after the map opens and after changes to it, before its markers are
 * counted or used. `closeMap` returns only once the map has left the page, so later locators can't
 * match its remains.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { drawnMap } from './drawn-map.ts';

const app = useApp();

const map = () => app.page.locator('map-box');
const mapButton = () => app.page.getByRole('button', { name: 'Map View' });

async function closeMap(): Promise<void> {
  await map().getByRole('button', { name: 'Close the map' }).click();
  await map().waitFor({ state: 'detached' });
}

async function filter(...choices: string[]): Promise<void> {
  await map().getByRole('button', { name: 'Filters' }).click();
  // `Filter` comes last because it applies the choices made before it. Exact names keep a choice
  // from matching a button whose name merely contains it.
  for (const name of [...choices, 'Filter']) {
    await app.page.locator('search-filter-modal').getByRole('button', { name, exact: true }).click();
  }
  await drawnMap(app.page);
}

test('keeps the filters when switching between the list and the map', async () => {
  const { page } = app;
  const list = page.locator('places .ion-content-scroll-host');
  await page.goto('/tabs/tabs/places');
  await mapButton().click();
  await drawnMap(page);
  equal(await map().locator('.marker.user').count(), 1);
  const cities = await map().locator('.marker.city').count();
  await closeMap();

  // Scrolls the list away from its start, so that a check further down can show that opening and
  // filtering the map leaves its position alone.
  await list.evaluate((element) => element.scrollTo(0, 2000));
  await mapButton().click();
  await drawnMap(page);
  equal(await map().locator('canvas').count(), 1);
  equal(await map().locator('.marker.user').count(), 1);
  // The same number as at the first opening shows that the markers weren't added a second time.
  equal(await map().locator('.marker.city').count(), cities);

  await filter('Coffee', 'Go wild ($$$$)');
  await map().getByText('No places found').waitFor();
  equal(await map().locator('.marker.place').count(), 0);
  equal(await list.evaluate((element) => element.scrollTop), 2000);

  // This lifts only the limit on the price. The category stays, as the button for removing it
  // shows.
  await filter('All Price Ranges');
  await map().locator('map-cards button').first().waitFor();
  await map().getByRole('button', { name: 'Remove Coffee' }).waitFor();
  await closeMap();
  const category = page.locator('categories-bar [aria-pressed=true]', { hasText: 'Coffee' });
  await category.waitFor();
  await mapButton().click();
  await closeMap();
  // Opening and closing the map without a change must not drop the category.
  equal(await category.count(), 1);

  await mapButton().click();
  await drawnMap(page);
  await filter('Coffee');
  await closeMap();
  await page.locator('places search-bar .city', { hasText: 'Around Me' }).waitFor();
});

test('lists the places of the map area after the map closes, until the user chooses a city', async () => {
  const { page } = app;
  const city = page.locator('search-bar .city');
  // `every` is true for an empty list, so the length is checked first. Otherwise the wait could
  // end before any place has been found.
  const coffeeIn = (title: string) =>
    page.waitForFunction(
      `store.getList('places')?.items.length && store.getList('places').items.every(({ city, categories }) =>
        city === '${title}' && categories.includes('Coffee'))`,
    );
  // Writes the city into the store directly, without going through the search page.
  const choose = (title: string) =>
    page.evaluate(`store.setObject('city', store.getList('cities').items.find(({ title }) => title === '${title}'))`);
  await page.goto('/tabs/tabs/places?orderBy=location');
  await mapButton().waitFor();
  await choose('Johannesburg');
  await mapButton().click();
  await drawnMap(page);

  // Moves the map from Johannesburg to the user, who is in Cape Town.
  await map().getByRole('button', { name: 'Show where I am' }).click();
  await drawnMap(page);
  await filter('Coffee');
  await closeMap();
  await coffeeIn('Cape Town');
  equal(await city.textContent(), 'Map Area');
  equal(await page.locator('places search-bar .summary').textContent(), 'Coffee');

  // Johannesburg was already chosen before the map was moved. Choosing it again has to replace the
  // map area, while the category stays.
  await choose('Johannesburg');
  await coffeeIn('Johannesburg');
  equal(await city.textContent(), 'Johannesburg');
});

test('shows a midpoint search on the map, too, and ends it when the user taps "Places Near Me"', async () => {
  const { page } = app;
  const where = page.locator('places search-bar .city');
  await page.goto('/tabs/tabs/places?lat=51.51&lon=-0.1&midpointsearch=true&city=London');
  await page.locator('place-card').first().waitFor();
  equal(await where.textContent(), 'Between Friends');
  // The first card of the list is taken as the nearest place, and the map has to show a card with
  // the same name.
  const [nearest] = await page.locator('place-card').getByRole('heading').allTextContents();
  await mapButton().click();
  await drawnMap(page);
  await map().getByRole('button', { name: 'Between Friends' }).waitFor();
  await map().locator('map-cards').getByText(nearest).waitFor();
  await closeMap();

  await page.getByRole('button', { name: 'Search' }).click();
  await page.locator('search').getByText('Places Near Me').click();
  // The user is in Cape Town, so a place from there shows that the search no longer runs around
  // London.
  await page.waitForFunction(`store.getList('places')?.items.some(({ city }) => city === 'Cape Town')`);
  equal(await where.textContent(), 'Around Me');
});

test('shows the nearest place of a midpoint search, even if the map loads after the search', async () => {
  const page = await app.newPhone({ viewport: { width: 320, height: 568 } });
  await page.route('**/graphql', async (route) => {
    // Only the search with a limit of 400 is changed. Other requests, including those without an
    // `input`, go on as usual.
    if (route.request().postDataJSON().variables.input?.limit !== 400) return route.fallback();
    const response = await route.fetch();
    const answer = await response.json();
    const found = answer.data.searchElasticPlaces;
    // Keeps one place and moves it to the latitude of the search, 0.03 degrees further west. At
    // 51.51° north, that is about 2 km from the midpoint.
    found.items = [{ ...found.items[0], location: { lat: 51.51, lon: -0.13 } }];
    await route.fulfill({ response, json: answer });
  });
  await page.route('**/styles/v1/**', async (route) => {
    // Holds back the map's style until the search is done, which forces the order that this test
    // is about.
    await map().locator('.city ion-icon').waitFor(); // the icon replaces the spinner after the search
    await route.fallback();
  });
  await page.goto('/tabs/tabs/places?lat=51.51&lon=-0.1&midpointsearch=true&city=London');
  await mapButton().click();
  await drawnMap(page);
  // The click fails if buttons or cards cover the marker.
  await map().locator('.marker.place').click();
  await page.locator('event-summary').waitFor();
});

test('opens the map from a link only once, and switches city when its marker is tapped', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places?openMap=true');
  await drawnMap(page);
  await map().getByRole('button', { name: 'Cape Town' }).click();
  await map().locator('.city', { hasText: 'Cape Town' }).first().waitFor();
  await drawnMap(page);
  equal(await page.evaluate(`store.getObject('city').title`), 'Cape Town');
  // The chosen city has no marker of its own, so the marker that was tapped has to disappear.
  equal(await map().locator('.marker.city', { hasText: 'Cape Town' }).count(), 0);

  await page.getByRole('tab', { name: 'Discover' }).click();
  // `hidden` accepts both a map that was removed and one that is merely invisible, as leaving the
  // tab may do either.
  await map().waitFor({ state: 'hidden' });
  await page.getByRole('tab', { name: 'Places' }).click();
  await mapButton().waitFor();
  // The link has already opened the map once, so returning to the tab has to show the list.
  equal(await map().count(), 0);
});
