/*
 * Checks which video of an artist's highlights plays, as videos end, load late or are missing, and
 * as the user swipes or taps. Each test opens a group with "open" and gets back a function that
 * waits for one video to play alone. That function looks at the real video elements, so a test
 * passes on actual playback and not on the look of the buttons.
 */
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name });

/**
 * Opens a group of the artist's videos. Returns a function that waits until the video with the given number plays and
 * all others are paused. The first video has number 1.
 */
async function open(group: string) {
  const { page } = app;
  await page.goto('/artist/artist-marguerite-and-the-machines');
  await button(group).tap();
  await button('Close').tap({ trial: true }); // waits until the modal has stopped moving
  // The condition becomes part of the script in the browser, where it can use "video" and
  // "videos". Numbers start at 1 but the array at 0, so number 3 reads videos[2]. A slide without
  // a video element counts as paused.
  return (number: number, condition = 'true') =>
    page.waitForFunction(`{
      const videos = [...document.querySelectorAll('highlight-modal carousel-slide')].map((slide) => slide.querySelector('video'));
      const video = videos[${number - 1}];
      video?.currentTime > 0 && ${condition} && videos.every((each) => !each || each.paused === (each !== video));
    }`);
}

test('plays the videos one after another, each from its beginning, and closes after the last', async () => {
  const { page } = app;
  const playsOnly = await open('machines, all eleven');
  // Jumps close to the end instead of waiting for the whole video, so that the end comes by normal
  // playback.
  const goToEnd = (number: number) =>
    page.locator(`carousel-slide:nth-child(${number}) video`).evaluate((video: { currentTime: number }) => {
      video.currentTime = 5.8;
    });

  await playsOnly(1);
  await goToEnd(1);
  await playsOnly(2);
  await touch(page, { x: 60, y: 400, byX: 300 });
  // The first video was left at 5.8 seconds or later. A time below 5 shows that it has started
  // again from the beginning.
  await playsOnly(1, 'video.currentTime < 5');
  await page.locator('.swiper-slide-active').getByRole('button', { name: 'Next' }).tap();
  await playsOnly(2);
  await page.locator('.swiper-slide-active').getByRole('button', { name: 'Previous' }).tap();
  await playsOnly(1);
  await touch(page, { x: 340, y: 400, byX: -300 });
  await playsOnly(2);
  await goToEnd(2);
  await playsOnly(3);
  await goToEnd(3);
  await page.locator('highlight-modal').waitFor({ state: 'detached' });
});

test('does not play a video that loads after the user has swiped to the next', async () => {
  const { page } = app;
  // Holds back the second video until the test calls "resolve", which makes it load after the
  // swipe to the third.
  const { promise, resolve } = Promise.withResolvers<void>();
  await page.route(/evening\.webm$/, async (route) => {
    await promise;
    await route.continue();
  });
  const playsOnly = await open('machines, all eleven');
  await playsOnly(1);
  // Starts to listen before the swipe, since the request could otherwise go out unnoticed.
  const asked = page.waitForRequest(/evening\.webm$/);
  await touch(page, { x: 340, y: 400, byX: -300 });
  await asked;
  await touch(page, { x: 340, y: 400, byX: -300 });
  await playsOnly(3);
  resolve();
  // A readyState of 4 means that the second video now has enough data to play. It must stay paused
  // nevertheless.
  await playsOnly(3, 'videos[1].readyState === 4');
});

test('loads a missing video with "Try Again"', async () => {
  const { page } = app;
  const playsOnly = await open('Lost tape');
  await button('Try Again').waitFor();
  // From here on, requests for the missing file get another video, so that the second try can
  // succeed.
  await page.route(/lost\.webm$/, (route) => route.continue({ url: route.request().url().replace('lost', 'harbour') }));
  await button('Try Again').tap();
  await playsOnly(1);
});
