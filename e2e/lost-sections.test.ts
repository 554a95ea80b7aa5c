/*
 * Checks in a browser that parts of a page still appear when the first download of their scripts
 * fails. `loseOnce` has to run before `goto`, since it only affects requests that start after it.
 * No test reloads the page or taps a retry button, so the second download has to come from the
 * app.
 */
import { test } from 'node:test';
import { useApp } from './app.ts';
import { scriptOf } from './script-of.ts';

const app = useApp();

/** Lets the first download of the script with each of these files fail. */
async function loseOnce(...files: string[]): Promise<void> {
  const { page } = app;
  for (const file of files) {
    const address = `**/${scriptOf(file)}`;
    await page.route(address, async (route) => {
      await route.abort();
      // Removing the route after one abort lets the next request for this script through. Each
      // file has its own route, so one failure doesn't use up that of another file.
      await page.unroute(address);
    });
  }
}

test('shows all sections of the Discover tab, even if the first download of their scripts fails', async () => {
  const { page } = app;
  await loseOnce(
    'discover/home/featured/featured-slider-card.component.ts',
    'discover/home/cards/podcast-slider-card.component.ts',
    'discover/home/cards/search-card-list.component.ts',
    'discover/home/cards/recommend-card.component.ts',
  );
  await page.goto('/tabs?user=ann');
  for (const section of ['featured-slider-card', 'podcast-slider-card', 'search-card-list', 'recommend-card']) {
    await page.locator(`app-discover ${section}`).waitFor();
  }
});

for (const [tab, script] of [
  ['places', 'shared/carousel/slides.component.ts'],
  ['events', 'shared/states/sleek-loader.component.ts'],
]) {
  test(`shows all pictures of a card on the ${tab} tab, even if the first download of a script fails`, async () => {
    const { page } = app;
    await loseOnce(script);
    await page.goto(`/tabs/tabs/${tab}`);
    await page.locator('card-pictures slides').first().waitFor();
  });
}

test('shows the bar of the day plan, even if the first download of its script fails', async () => {
  const { page } = app;
  await loseOnce('lists/day-plan/day-plan-bar.component.ts');
  await page.goto('/tabs?user=ann');
  // The global `store` is missing until the app has started, and the next line would throw without
  // it.
  await page.waitForFunction('globalThis.store');
  await page.evaluate(`store.setKey('planning-day-active', true)`);
  await page.locator('day-plan-bar').getByText('Add venues to your day plan...').waitFor();
});

test('shows the lists of the user, even if the first download of a script that loads them fails', async () => {
  const { page } = app;
  await loseOnce(
    'auth/collections/user-collections.service.ts',
    'auth/collections/own-bookings.ts',
    'auth/collections/own-tables.ts',
  );
  await page.goto('/tabs/tabs/account/bookings?user=ann');
  // Both lists need at least one item. The `?.` keeps the wait going while a list doesn't exist
  // yet.
  await page.waitForFunction(`['userBookings', 'userTables'].every((name) => store.getList(name)?.items.length)`);
});
