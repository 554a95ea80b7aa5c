/*
 * Drives a venue's page in a real browser with touch gestures and checks its pictures and videos:
 * the swipeable strip, the full-screen gallery, automatic playback, embedded players and the award
 * badge. Tests that depend on playback or gestures open their own phone with motion allowed, and
 * the others use the shared page. Files and answers that a test must control are intercepted with
 * routes, which have to be in place before the page asks for them. Results are read from what the
 * page shows, from a player's `currentTime`, or from the recorded calls to the phone.
 */
import { equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { useApp } from './app.ts';
import { touch } from './touch.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

/** Without reduced motion, videos play automatically. */
const moving = { reducedMotion: 'no-preference' } as const;

test('opens the gallery at the tapped picture, and supports swipes, pinches and double taps', async () => {
  const page = await app.newPhone(moving);
  // Starts near the right edge and ends at x = 40, which is far enough to move on by one picture.
  const swipe = () => touch(page, { x: 340, y: 400, byX: -300 });
  const doubleTap = async () => {
    await page.touchscreen.tap(195, 400);
    await page.touchscreen.tap(195, 400);
  };
  const pageIs = (number: number) => page.getByText(`Image ${number} of 5`).waitFor();
  const picture = page.locator('image-gallery .swiper-slide-active img');
  // Reads the zoom from the picture's inline style: `scale(2.5)` gives 2.5. A picture without a
  // style, or without a scale in it, counts as 1, its normal size.
  const scale = async () => Number(/scale\((.+)\)/.exec((await picture.getAttribute('style')) ?? '')?.[1] ?? 1);

  await page.goto('/place/venue-the-blue-room');
  // Combines position and state, so waiting for `slide(2)` succeeds only once the second slide has
  // become the active one. The next swipe therefore doesn't start too early.
  const slide = (number: number) => page.locator(`venue-pictures .swiper-slide-active:nth-child(${number})`);
  await page.locator('venue-pictures video').waitFor();
  for (const next of [2, 3]) {
    await touch(page, { x: 340, y: 250, byX: -300 });
    await slide(next).locator('img').waitFor();
  }
  // The strip begins with the video, but the gallery counts only pictures. The third slide is thus
  // "Image 2 of 5".
  await slide(3).tap();
  await pageIs(2);
  await picture.waitFor();

  await swipe();
  await pageIs(3);
  // A pinch with two fingers: they start 50 pixels apart (170 and 220) and end 150 apart (130 and
  // 280). That asks for a threefold zoom, so the check for more than 2 leaves some room.
  await touch(page, { x: 170, y: 400, byX: -40 }, { x: 220, y: 400, byX: 60 });
  ok((await scale()) > 2);
  await swipe(); // pans the enlarged picture instead of showing the next one
  await pageIs(3);
  await doubleTap();
  // The double tap has to restore exactly the normal size, because swipes change the picture again
  // only then.
  equal(await scale(), 1);
  await swipe();
  await pageIs(4);

  await page.getByRole('button', { name: 'Close' }).tap();
  await page.locator('image-gallery').waitFor({ state: 'detached' });
});

test('plays a video only while it is in view, from the start each time', async () => {
  const page = await app.newPhone(moving);
  const video = page.locator('venue-pictures video');
  // While there is no ready video, the comparison is `undefined > seconds`, which is false, so the
  // wait goes on instead of failing.
  const hasPlayedFor = (seconds: number) =>
    page.waitForFunction(`document.querySelector('venue-pictures video.ready')?.currentTime > ${seconds}`);
  const scroll = (to: number) => page.evaluate(`document.querySelector('entity ion-content').scrollToPoint(0, ${to})`);

  await page.goto('/place/venue-the-blue-room');
  await hasPlayedFor(1);

  await scroll(2000);
  // Out of view, the video is removed from the page and not just paused. The new player that
  // appears after scrolling back has to start at zero.
  await video.waitFor({ state: 'detached' });
  await scroll(0);
  // The earlier player had passed one second, so a time below 1 shows that playback didn't resume
  // where it stopped.
  ok((await video.evaluate((player: { currentTime: number }) => player.currentTime)) < 1);
  await hasPlayedFor(0);

  // Tapping "Go" on this toast opens another venue from within the app, without reloading it. The
  // first page stays in the document, where its video must be paused. `void` keeps `evaluate` from
  // waiting for the toast's result.
  await page.evaluate(`void utils.showToast('', 0, '', ['place', 'venue-foxglove'])`);
  await page.getByRole('button', { name: 'Go', exact: true }).click();
  await page.waitForFunction(`document.querySelector('venue-pictures video').paused`);
});

/** Opens a venue whose page shows a video from another site. */
async function openVenueWithVideo(page: Page, video: string, query = ''): Promise<void> {
  await page.route('**/graphql', async (route) => {
    // Requests for other data pass through to any other handler. Only the venue's answer is
    // changed, and only in its `video` field, so the rest of the page shows real demo data.
    if (!route.request().postData()?.includes('getEntity(')) return route.fallback();
    const answer = await (await route.fetch()).json();
    answer.data.getEntity.video = video;
    await route.fulfill({ json: answer });
  });
  await page.goto(`/place/venue-salt-ember${query}`);
  await scrollTo(page, 'video-embed');
}

test('pauses an embedded video from another site when the user opens another page', async () => {
  const { page } = app;
  const player = page.frameLocator('video-embed iframe');
  // Stands in for the player: it shows "Playing" until it receives a message, and then shows that
  // message as its text. This makes the commands the app sends to the frame readable.
  await page.route('https://www.youtube.com/embed/*', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: '<p>Playing<script>onmessage = ({ data }) => (document.body.textContent = data)</script>',
    }),
  );
  await openVenueWithVideo(page, 'https://youtu.be/dQ-4_x');
  await page.locator('video-embed').scrollIntoViewIfNeeded();
  await player.getByText('Playing').waitFor();
  await page.evaluate(`void utils.showToast('', 0, '', ['reviews', 'venue-salt-ember', 'ENTITY'])`);
  await page.getByRole('button', { name: 'Go', exact: true }).click();
  await page.locator('reviews review').first().waitFor();
  // The venue's page is now behind the reviews, so the text needs to be in the frame but not
  // visible.
  await player.getByText('pauseVideo').waitFor({ state: 'attached' });
});

test('opens YouTube videos on YouTube on iPhones, and embeds those of other sites', async () => {
  const { page } = app;
  await page.route('https://i.ytimg.com/**', (route) => route.fulfill({ path: 'src/assets/image/onboarding/1.jpg' }));
  await page.route('https://player.vimeo.com/**', (route) => route.fulfill({ body: '' }));
  await openVenueWithVideo(page, 'https://youtu.be/dQ-4_x', '?device=ios');
  // The picture's address is built from the end of the short link: `youtu.be/dQ-4_x` leads to
  // `/vi/dQ-4_x/`.
  await page.locator('video-embed img[src="https://i.ytimg.com/vi/dQ-4_x/hqdefault.jpg"]').waitFor();
  await page.locator('video-embed').getByRole('button', { name: 'Play' }).click();
  await page.getByRole('button', { name: 'Okay' }).click();
  // The short link has to be turned into the full address of the video before it is handed to the
  // phone's browser.
  await page.waitForFunction(
    `phoneCalls.some(({ name, args }) => name === 'Browser.open' && args[0].url === 'https://www.youtube.com/watch?v=dQ-4_x')`,
  );

  // This adds a second route for the same requests. Playwright asks the newest one first, so the
  // Vimeo link replaces the YouTube link of the first call.
  await openVenueWithVideo(page, 'https://vimeo.com/76979871', '?device=ios');
  await page.locator('video-embed iframe').waitFor();
});

test('hides the award badge if its picture fails to load', async () => {
  const { page } = app;
  await page.route('**/awards/**', (route) => route.fulfill({ status: 404 }));
  await page.goto('/place/venue-the-blue-room');
  const badge = page.locator('venue-pictures .badge');
  // A badge that was never added would also count as hidden. Waiting for it to be attached first
  // proves that it was there and then disappeared.
  await badge.waitFor({ state: 'attached' });
  await badge.waitFor({ state: 'hidden' });
});

test('shows an error for a missing picture in the gallery, and loads it after reconnecting', async () => {
  const { page } = app;
  await page.goto('/tabs');
  const images = ['terrace the blue room.jpg', 'missing.jpg', 'slow-wine.jpg'];
  await app.openModal('image-gallery', { images, type: 'entities' }, 'image-modal');
  const failure = page.getByText('Error loading image');
  // The error belongs to the second picture, which the gallery already loads while it shows the
  // first.
  await failure.waitFor();
  await touch(page, { x: 340, y: 400, byX: -300 });
  await page.getByText('Image 2 of 3').waitFor();
  // The file has to be available before the event below, since that event triggers the new
  // attempt. The browser itself stays connected throughout.
  await page.route('**/missing.jpg', (route) => route.fulfill({ path: 'src/assets/image/not-found.png' }));
  await page.evaluate(`dispatchEvent(new Event('online'))`);
  await failure.waitFor({ state: 'detached' });
  await page.getByRole('img', { name: 'Image 2' }).waitFor();
});

test('shows the play button again if a video fails to load, and retries on the next tap', async () => {
  const { page } = app;
  const files = /\.(webm|mp4)$/;
  const button = (name: string) => page.locator('video-embed').getByRole('button', { name });
  await page.route(files, (route) => route.fulfill({ status: 404 }));
  await page.goto('/place/venue-the-blue-room');
  await scrollTo(page, 'video-embed');
  // Starts listening before the tap, as the response could otherwise arrive unnoticed. Without
  // waiting for it, the check for the play button could find the button that was just tapped,
  // before the failure.
  const asked = page.waitForResponse(/\.mp4$/);
  await button('Play').click();
  await asked;
  await button('Play').waitFor();
  await page.unroute(files);
  await button('Play').click();
  await page.waitForFunction(`document.querySelector('video-embed video').currentTime > 0`);
});
