import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('a tap plays the video, the next one pauses it', async () => {
  const { page } = app;
  await page.goto('/widgets');
  const isPaused = () => page.evaluate(`document.querySelector('video-embed video').paused`);

  await page.getByRole('button', { name: 'Play' }).click();
  await page.getByRole('button', { name: 'Pause' }).waitFor();
  equal(await isPaused(), false);
  await page.getByRole('button', { name: 'Pause' }).click();
  await page.getByRole('button', { name: 'Play' }).waitFor();
  equal(await isPaused(), true);
});

test("a venue's week unfolds and folds, and its card leads to its page", async () => {
  const { page } = app;
  await page.goto('/widgets');
  const driftwood = page.getByText('Driftwood Social', { exact: true }).last();
  const week = page.locator('week-hours div');

  await driftwood.click();
  await week.first().waitFor();
  deepEqual(
    (await week.allInnerTexts()).map((day) => day.replace(/\s+/g, ' ')),
    ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'].map((day) => `${day} 11am - 12am`),
  );
  equal(await page.locator('week-hours [aria-current]').count(), 1);
  await driftwood.click();
  await week.first().waitFor({ state: 'detached' });

  await page.getByRole('link', { name: 'The Blue Room' }).click();
  await page.waitForURL(/\/place\/venue-the-blue-room\?stackPage=true$/);
});
