/*
 * Opens the pieces of a venue's page on a phone with iOS style: the hours of the week, features
 * with pictures, the staff's review and the safety sheet. A test usually calls `open`, then
 * `scrollTo` until the section exists, and then `tap`. Links do not leave the app under test:
 * `asked` reads them from `phoneCalls`, a record in the page, and empties it, so each check covers
 * what happened since the one before.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const modal = (selector: string) => app.page.locator(`ion-modal ${selector}`);
/**
 * Limited to the venue's page, so a button of the same name in an open sheet does not match.
 */
const tap = (name: string) => app.page.locator('entity').getByRole('button', { name }).tap();

async function open(venue: string): Promise<void> {
  const { page } = app;
  // Has to be registered before `goto`, because it fills the storage on each load before the app's
  // own scripts run.
  await page.addInitScript(`localStorage['CapacitorStorage.external-url-check'] = 'accepted'`);
  await page.goto(`/place/venue-${venue}?device=ios`);
  await page.locator('venue-content').waitFor();
}

/** The sections of a venue's page are drawn when they come into view. */
async function scrollTo(text: string): Promise<void> {
  const { page } = app;
  // The wheel scrolls what is under the mouse, so the pointer is put over the page first.
  await page.mouse.move(195, 600);
  // `count` looks at the DOM at once, without waiting. The loop scrolls on by 400 pixels until the
  // text exists, with a pause in which new sections can be drawn.
  while (!(await page.getByText(text, { exact: true }).count())) {
    await page.mouse.wheel(0, 400);
    await page.waitForTimeout(100);
  }
}

/** The calls and pages that the phone was asked for since the last time. */
async function asked(): Promise<unknown[]> {
  // `splice(0)` returns all recorded calls and leaves an empty array behind. Calls of other kinds
  // are dropped by the filter, and are gone from the record as well.
  const calls = `(globalThis.phoneCalls ??= []).splice(0).filter(({ name }) => /openUrl|Browser.open/.test(name))`;
  return app.page.evaluate(`${calls}.map(({ args }) => args[0].url)`);
}

test("a venue's week unfolds below today's hours, and folds again", async () => {
  const { page } = app;
  await open('driftwood-social');
  const week = page.locator('week-hours div');
  // The week is absent from the DOM while folded, not merely hidden.
  equal(await week.count(), 0);
  await page.locator('.hours').tap();
  await week.first().waitFor();
  // Day and hours may be on separate lines, so each run of white space becomes one space before
  // the comparison.
  deepEqual(
    (await week.allInnerTexts()).map((day) => day.replace(/\s+/g, ' ')),
    ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'].map((day) => `${day} 11am - 12am`),
  );
  // Exactly one of the seven days is marked as the current one, whatever day the test runs on.
  equal(await page.locator('week-hours [aria-current]').count(), 1);
  await week.first().tap();
  await week.first().waitFor({ state: 'detached' });
});

test('a feature shows its pictures one by one, and can be booked where there is an address', async () => {
  const { page } = app;
  const sheet = modal('entity-feature-modal');
  const inFront = sheet.locator('.swiper-slide-active img');
  await open('the-blue-room');
  await scrollTo('The Map Room');
  await tap('The Map Room');
  equal(await inFront.getAttribute('src'), `${app.backend.address}/public/entities/1000/gallery the blue room.jpg`);
  // Swipes to the left, from x = 320 to x = 70, which brings the next picture to the front.
  await touch(page, { x: 320, y: 300, byX: -250 });
  await sheet.locator('.swiper-slide-active img[src*="table the map room"]').waitFor();
  await sheet.getByRole('button', { name: 'Book Now' }).tap();
  deepEqual(await asked(), ['https://the-blue-room.example/map-room']);

  await open('otter-thistle');
  await scrollTo('The back garden');
  await tap('The back garden');
  equal(await inFront.getAttribute('src'), 'assets/image/feature-placeholder.jpg');
  // `count` does not wait, but the picture read just before shows that the sheet is already drawn.
  equal(await sheet.getByRole('button', { name: 'Book Now' }).count(), 0);
  await sheet.getByRole('button', { name: 'Cancel' }).tap();
  await sheet.waitFor({ state: 'detached' });
});

test("a link in the staff's review opens above the app", async () => {
  const sheet = modal('zelk-verified-review-modal');
  await open('the-blue-room');
  await scrollTo('Zelk Verified Review');
  await app.page.locator('zelk-section', { hasText: 'What We Think' }).getByRole('button', { name: 'See All' }).tap();
  await sheet.getByRole('link', { name: 'the drinks list' }).tap();
  deepEqual(await asked(), ['https://the-blue-room.example/drinks']);
  // The sheet is still there after the link has been opened, so the reader has not lost the place.
  await sheet.getByText('Thandi Abelman').waitFor();
});

test('the safety sheet leads to more about it, and calls', async () => {
  const sheet = modal('zelk-customer-safety-modal');
  await open('the-blue-room');
  const measures = app.page.locator('ion-accordion[value=safety] ion-item');
  // The first item is tapped before the last; the sheet is expected only after both taps.
  await measures.first().tap();
  await measures.last().tap();
  await sheet.getByText('A lit waiting area at the door').waitFor();
  await sheet.getByText('https://the-blue-room.example/safety').tap();
  await sheet.getByRole('button', { name: 'Call 888' }).tap();
  // Both calls since `open` are returned together, in the order of the taps.
  deepEqual(await asked(), ['https://the-blue-room.example/safety', 'tel:888']);
});
