/*
 * Checks the venue widgets by clicking them: the picture grid with its gallery, the embedded
 * video, and the card that links to a venue's page. Each test begins with `openWidgets`, which
 * loads the page anew and scrolls to the venues, so no state passes from one test to the next.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

async function openWidgets(): Promise<void> {
  await app.page.goto('/widgets');
  await app.page.getByRole('heading', { name: 'Venues' }).scrollIntoViewIfNeeded();
}

test('the gallery begins with the tapped picture, or has all in their order', async () => {
  const { page } = app;
  await openWidgets();
  const grid = page.locator('image-grid').first();
  const gallery = page.locator('image-gallery');
  const scenes = async () => {
    await gallery.locator('img').first().waitFor();
    // `evaluateAll` takes the images that are there at that moment, hence the wait for the first
    // one.
    const addresses = await gallery.locator('img').evaluateAll((images) => images.map((image) => image.src));
    return addresses.map((address) => /entities\/(\w+)/.exec(address)?.[1]);
  };

  await grid.scrollIntoViewIfNeeded();
  await grid.getByRole('button', { name: 'Image 2 of 5' }).click();
  // Picture 2, `bistro`, moves to the front, and the other four keep their order.
  deepEqual(await scenes(), ['bistro', 'cocktail', 'stage', 'table', 'rooftop']);
  await gallery.getByRole('button', { name: 'Cancel' }).click();
  await gallery.waitFor({ state: 'detached' });

  await grid.getByRole('button', { name: 'See All' }).click();
  deepEqual(await scenes(), ['cocktail', 'bistro', 'stage', 'table', 'rooftop']);
});

test('a tap plays the video, the next one pauses it', async () => {
  const { page } = app;
  await openWidgets();
  // Asks the video element itself, as the button's name alone would not show that it plays.
  const isPaused = () => page.evaluate(`document.querySelector('video-embed video').paused`);

  await page.getByRole('button', { name: 'Play' }).click();
  await page.getByRole('button', { name: 'Pause' }).waitFor();
  equal(await isPaused(), false);
  await page.getByRole('button', { name: 'Pause' }).click();
  await page.getByRole('button', { name: 'Play' }).waitFor();
  equal(await isPaused(), true);
});

test("a venue's card leads to its page", async () => {
  const { page } = app;
  await openWidgets();
  await page.getByRole('link', { name: 'The Blue Room' }).click();
  await page.waitForURL(/\/place\/venue-the-blue-room\?stackPage=true$/);
});
