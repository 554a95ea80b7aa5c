/*
 * Checks how the browser's history and the app's own navigation fit together: a press closes a
 * modal or the map first, and leaves the page only when nothing lies over it.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

/** A press that leaves no page doesn't arrive anywhere. */
const pressBack = () => app.page.goBack({ timeout: 500 }).catch(() => null);
/**
 * Doesn't wait for a navigation, so the tests first wait until the closed element is gone.
 */
const path = () => new URL(app.page.url()).pathname;

/**
 * Starts on another tab, so that the history has an entry before Places to which a last press can
 * return.
 */
async function openPlaces(): Promise<void> {
  await app.page.goto('/tabs/tabs/discover');
  await app.page.getByRole('tab', { name: 'Places' }).click();
  await app.page.locator('place-card').first().waitFor();
}

test("the browser's back button closes what lies over the page, and stays there", async () => {
  const { page } = app;
  await openPlaces();
  await page.getByRole('button', { name: 'Show filters' }).click();
  await page.locator('search-filter-modal').waitFor();
  await pressBack();
  await page.locator('search-filter-modal').waitFor({ state: 'detached' });
  equal(path(), '/tabs/tabs/places');

  await page.getByRole('button', { name: 'Map View' }).click();
  await page.locator('map-box').waitFor();
  await pressBack();
  await page.locator('map-box').waitFor({ state: 'detached' });
  equal(path(), '/tabs/tabs/places');

  // A single press must now be enough, which shows that the closed filters and map have left no
  // entries behind.
  await page.goBack();
  await page.waitForURL('**/discover');
});

test("after the app's own way back, the browser's doesn't return to the page just left", async () => {
  const { page } = app;
  await openPlaces();
  await page.locator('place-card').first().getByRole('heading').click();
  await page.locator('entity ion-content ion-back-button').click();
  await page.locator('entity').waitFor({ state: 'detached' });
  equal(path(), '/tabs/tabs/places');
  await page.goBack();
  await page.waitForURL('**/discover');
});
