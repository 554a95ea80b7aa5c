/*
 * Tests the booking modal with its two kinds of provider: a page shown in a frame, which gets the
 * user's choices and must survive a lost connection, and a plain website, which opens in a new
 * window. Both tests open the modal directly through `openModal`, with a made-up place.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const largeOverlay = 'large-overlay-modal';

test("prefills a provider's booking page, and loads it automatically once the phone is online again", async () => {
  const { page } = app;
  await page.goto('/tabs?user=ann');
  const bookingConfig = { bookingProvider: 'OPENTABLE', bookingProviderUsername: '7' };
  // The date is far in the future, so it won't turn into a past date as time goes by.
  const params = { guests: '5', date: '2999-12-24', time: '19:30' };
  await page.waitForFunction('globalThis.utils');
  // Opening the modal once while online loads its code, so that it can open offline afterwards.
  await app.openModal('booking', { place: { id: 'a', config: { bookingConfig } } }, largeOverlay);
  await page.locator('booking iframe').waitFor();
  await page.getByRole('button', { name: 'Close' }).tap();
  await page.locator('ion-modal').waitFor({ state: 'detached' });

  // Cuts the connection of the open page, whereas `app.startOffline` needs a page load, which
  // would discard the modal's loaded code.
  await page.context().setOffline(true);
  await app.openModal('booking', { place: { id: 'a', config: { bookingConfig } }, params }, largeOverlay);
  await page.locator('booking').getByText('No internet has been detected!').waitFor();
  equal(await page.locator('booking iframe').count(), 0);

  // Holds the provider's page back until the loading text has been seen. The route must be in
  // place before the phone is online, since the frame then loads at once.
  const arrival = Promise.withResolvers<void>();
  await page.route('**/booking-providers/**', async (route) => {
    await arrival.promise;
    await route.continue();
  });
  await page.context().setOffline(false);
  await page.locator('booking iframe').waitFor();
  await page.locator('booking').getByText('Just a moment...').waitFor();
  arrival.resolve();
  await page.locator('booking').getByText('Just a moment...').waitFor({ state: 'detached' });
  const provider = page.frameLocator('booking iframe');
  // `String` joins the list with commas, so one comparison covers the guests, the date and the
  // time, and their order.
  equal(await provider.locator('dd').allInnerTexts().then(String), '5,2999-12-24,19:30');
  await provider.getByRole('button', { name: 'Reserve' }).tap();
  await provider.getByText('See you there!').waitFor();
});

test("opens the venue's website if it has no provider page, and closes the booking modal", async () => {
  const { page } = app;
  // The route belongs to the whole context, because the website opens in a new page that a route
  // on `page` would not cover.
  await page.context().route('**/example.com/**', (route) => route.fulfill({ body: '' }));
  await page.goto('/tabs/tabs/account?user=ann');
  await page.waitForFunction(`globalThis.utils && store.getObject('currentUser')`);
  // The backend counts since the start of the file, so the test compares the difference: one call
  // when the modal opens, and one after "Okay".
  const counted = await app.callsOf('incrementCount');
  const config = { bookingConfig: { bookingProvider: 'WEB_URL' } };
  const begun = app.answerTo('incrementCount');
  await app.openModal('booking', { place: { id: 'a', websiteUrl: 'example.com/book', config } }, largeOverlay);
  await begun;
  const booked = app.answerTo('incrementCount');
  // Start waiting for the popup together with the tap, or it could open unnoticed.
  const [website] = await Promise.all([page.waitForEvent('popup'), page.getByRole('button', { name: 'Okay' }).tap()]);
  // The place's address has no scheme, so the app must add one. Otherwise, the browser would look
  // for a path within the app.
  await website.waitForURL('http://example.com/book');
  await page.locator('ion-modal').waitFor({ state: 'detached' });
  await booked;
  equal((await app.callsOf('incrementCount')) - counted, 2);
});
