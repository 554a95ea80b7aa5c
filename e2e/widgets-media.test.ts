/*
 * Tries out pictures, videos and the explainer on the `/widgets` page, with real touches at screen
 * coordinates. What counts is what a finger causes: a page turned, a picture enlarged, a video
 * started by scrolling to it. Elements that appear only when in view are first checked to be
 * absent, then scrolled to.
 */
import { equal, match, ok } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

test('the gallery opens at the tapped picture; fingers turn its pages and enlarge them', async () => {
  const { page } = app;
  // Moves from x 340 to 40, which turns to the next page, or shifts the picture if it is enlarged.
  const swipe = () => touch(page, { x: 340, y: 400, byX: -300 });
  const doubleTap = async () => {
    await page.touchscreen.tap(195, 400);
    await page.touchscreen.tap(195, 400);
  };
  const pageIs = (number: number) => page.getByText(`Image ${number} of 6`).waitFor();
  const picture = page.locator('image-gallery .swiper-slide-active img');
  // Reads the factor from the inline style: `scale(2.5)` gives 2.5. Without a style or a scale in
  // it, the picture has its natural size, 1.
  const scale = async () => Number(/scale\((.+)\)/.exec((await picture.getAttribute('style')) ?? '')?.[1] ?? 1);

  await page.goto('/widgets');
  const slides = page.locator('slides').first();
  await slides.scrollIntoViewIfNeeded();
  await slides.locator('img').first().waitFor();
  const { x, y } = (await slides.boundingBox())!;
  // Swipes the small slider on the page first, so the gallery has to open at picture 2 and not
  // simply at the beginning.
  await touch(page, { x: x + 320, y: y + 100, byX: -300 });
  await slides.locator('.swiper-slide-active:nth-child(2)').tap();
  await pageIs(2);
  await picture.waitFor();

  await swipe();
  await pageIs(3);
  // Two fingers start 50 px apart, at 170 and 220, and end 150 px apart, at 130 and 280. Tripling
  // the distance has to enlarge the picture more than twice.
  await touch(page, { x: 170, y: 400, byX: -40 }, { x: 220, y: 400, byX: 60 });
  ok((await scale()) > 2);
  await swipe(); // moves the picture
  await pageIs(3);
  // Back at its natural size, the picture no longer takes the swipe, so the next one turns the
  // page.
  await doubleTap();
  equal(await scale(), 1);
  await swipe();
  await pageIs(4);

  await page.getByRole('button', { name: 'Cancel' }).tap();
  await page.locator('image-gallery').waitFor({ state: 'detached' });
});

test('a video plays only while it is in view, each time from its beginning', async () => {
  const { page } = app;
  const widget = page.locator('media-demo > video-fade');
  const video = widget.locator('video');
  const playedFor = () => video.evaluate((player: { currentTime: number }) => player.currentTime);

  await page.goto('/widgets');
  await page.getByRole('heading', { name: 'Media' }).waitFor();
  // The video element doesn't exist until the widget comes into view.
  equal(await video.count(), 0);
  await widget.scrollIntoViewIfNeeded();
  await widget.locator('video.ready').waitFor();
  await page.waitForTimeout(1000);
  const first = await playedFor();
  // Half a second of slack allows for a slow start.
  ok(first > 0.5);

  await page.getByRole('heading', { name: 'Media' }).scrollIntoViewIfNeeded();
  await video.waitFor({ state: 'detached' });
  await widget.scrollIntoViewIfNeeded();
  await widget.locator('video.ready').waitFor();
  // Had the video resumed where it stopped, its time would be at least `first`.
  ok((await playedFor()) < first);
});

test('a missing picture gives way to the placeholder, and the gallery says so', async () => {
  const { page } = app;
  await page.goto('/widgets');
  const missing = page.getByRole('img', { name: 'A missing picture' });
  equal(await missing.count(), 0);
  await page.getByRole('heading', { name: 'Pictures' }).scrollIntoViewIfNeeded();
  await page.getByRole('button', { name: 'Explainer' }).scrollIntoViewIfNeeded();
  match((await missing.getAttribute('src'))!, /placeholder/);

  await page.getByRole('button', { name: 'Gallery with a missing picture' }).tap();
  await page.getByText('Error loading image').waitFor();
  // A picture that failed must not keep the gallery from turning to the next.
  await touch(page, { x: 340, y: 400, byX: -300 });
  await page.getByText('Image 2 of 3').waitFor();
});

test('the explainer leads to its last slide and closes there', async () => {
  const { page } = app;
  const explainer = page.locator('zelk-explainer-modal');
  const next = explainer.getByRole('button', { name: 'Next' });
  const done = explainer.getByRole('button', { name: 'Done' });

  await page.goto('/widgets');
  await page.getByRole('button', { name: 'Explainer' }).tap();
  await next.tap();
  await next.tap();
  await done.waitFor();
  await page.waitForTimeout(400); // until the slide has arrived
  // Swiping right goes back one slide, so "Next" has to replace "Done" again.
  await touch(page, { x: 80, y: 400, byX: 280 });
  await next.tap();
  await done.tap();
  await explainer.waitFor({ state: 'detached' });
});
