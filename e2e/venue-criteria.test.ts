/*
 * Swipes through the venue criteria and checks after each swipe that the picture and the text have
 * reached the same slide. The swipes start at different heights, so either part must take the
 * other along.
 */
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

test('moves the picture and the text of the venue criteria together, wherever a swipe starts', async () => {
  const { page } = app;
  const inFront = (part: 'pictures' | 'texts', slide: number) =>
    page.locator(`zelk-venue-criteria .${part} .swiper-slide-active:nth-child(${slide})`).waitFor();
  // Resolves only when both parts have the same slide number active; `nth-child` counts from 1.
  const shows = (slide: number) => Promise.all([inFront('pictures', slide), inFront('texts', slide)]);

  await page.goto('/tabs?user=ann');
  await page.getByRole('button', { name: 'Zelk Verified' }).click();
  await shows(1);
  await touch(page, { x: 340, y: 700, byX: -300 });
  await shows(2);
  // Starts at y = 200 instead of 700, but covers the same way, from x = 340 to x = 40.
  await touch(page, { x: 340, y: 200, byX: -300 });
  await shows(3);
  await touch(page, { x: 40, y: 700, byX: 300 });
  await shows(2);

  await page.getByRole('button', { name: 'Close' }).click();
  await page.locator('zelk-venue-criteria').waitFor({ state: 'detached' });
});
