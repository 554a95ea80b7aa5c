/*
 * Checks the sheets that open from `pieces-demo`: a feature, a review by the staff and safety
 * advice. Before each test the page is loaded and scrolled down to the pieces. A test then taps a
 * button, works in the `ion-modal` that opens, and compares the addresses that the phone was asked
 * to open. As `asked` empties the record, each comparison covers only what happened since the
 * previous one.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const modal = (selector: string) => app.page.locator(`ion-modal ${selector}`);
const tap = (name: string) => app.page.locator('pieces-demo').getByRole('button', { name }).tap();

/** The calls and pages that the phone was asked for since the last time. */
async function asked(): Promise<unknown[]> {
  // `splice(0)` takes all calls out of the page's list and leaves it empty, and `??=` makes a list
  // if there is none yet.
  const calls = `(globalThis.phoneCalls ??= []).splice(0).filter(({ name }) => /openUrl|Browser.open/.test(name))`;
  return app.page.evaluate(`${calls}.map(({ args }) => args[0].url)`);
}

beforeEach(async () => {
  const { page } = app;
  await page.goto('/widgets?device=ios');
  await page.evaluate(`localStorage['CapacitorStorage.external-url-check'] = 'accepted'`);
  await page.getByRole('heading', { name: 'Venues' }).scrollIntoViewIfNeeded();
  await page.locator('entity-features-list').first().scrollIntoViewIfNeeded();
});

test('a feature shows its pictures one by one, and can be booked where there is an address', async () => {
  const { page } = app;
  const sheet = modal('entity-feature-modal');
  const inFront = sheet.locator('.swiper-slide-active img');
  await tap('The Map Room');
  equal(await inFront.getAttribute('src'), `${app.backend.address}/public/entities/1000/gallery the blue room.jpg`);
  // From x 320 to 70: a swipe to the left brings the next picture to the front.
  await touch(page, { x: 320, y: 300, byX: -250 });
  await sheet.locator('.swiper-slide-active img[src*="table the map room"]').waitFor();
  await sheet.getByRole('button', { name: 'Book Now' }).tap();
  deepEqual(await asked(), ['https://the-blue-room.example/map-room']);
  await sheet.getByRole('button', { name: 'Cancel' }).tap();
  // Wait until the old sheet is gone, as `inFront` could otherwise still find its picture.
  await sheet.waitFor({ state: 'detached' });

  await tap('The back garden');
  equal(await inFront.getAttribute('src'), 'assets/image/feature-placeholder.jpg');
  // `count` does not wait, but reading the picture just above did, so the sheet is there by now.
  equal(await sheet.getByRole('button', { name: 'Book Now' }).count(), 0);
});

test("a link in the staff's review opens above the app", async () => {
  await tap('Read the review');
  await modal('zelk-verified-review-modal').getByRole('link', { name: 'the drinks list' }).tap();
  deepEqual(await asked(), ['https://the-blue-room.example/drinks']);
  await modal('zelk-verified-review-modal').getByText('Thandi Abelman').waitFor();
});

test('the safety sheet leads to more about it, and calls', async () => {
  const sheet = modal('zelk-customer-safety-modal');
  await tap('Stay safe');
  await sheet.getByText('A lit waiting area at the door').waitFor();
  await sheet.getByText('https://the-blue-room.example/safety').tap();
  await sheet.getByRole('button', { name: 'Call 888' }).tap();
  deepEqual(await asked(), ['https://the-blue-room.example/safety', 'tel:888']);
});
