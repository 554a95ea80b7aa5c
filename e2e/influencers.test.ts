/*
 * Follows influencers and their lists through the app, first as a reader who opens page upon page
 * and goes back through them, then as an author whose new list reaches a guest. Earlier pages stay
 * in the document, so most steps look for elements through "onView", which sees the last page in
 * the outlet. The helpers read the current page when called, and so keep working after the change
 * to a new phone.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name, exact: true });
/** Finds an element on the visible page only: the previous pages stay in the document. */
const onView = (selector: string) => app.page.locator(`ion-router-outlet > :last-child ${selector}`);
const heading = (name: string) => onView('h1').filter({ hasText: name }).waitFor();

test('opens an influencer from the feed, then their lists and a booking, and goes back through all pages', async () => {
  const { page } = app;
  await page.goto('/zodavur?user=ann');
  await page.locator('trending-zelkfluencers').getByText('mila.eats.first').tap();
  await heading('Mila Adendorff');
  await onView('header').getByText('10+').waitFor();
  const tiles = page.locator('user-list-item');
  // Scrolling to the fifteenth tile makes the list load more, and the seventeenth shows that they
  // have come.
  await tiles.nth(14).scrollIntoViewIfNeeded();
  await tiles.nth(16).waitFor();
  // A Set drops equal texts, so tiles that were loaded twice would bring the number below 17.
  equal(new Set(await tiles.allInnerTexts()).size, 17);

  // A double tap must open the page once. A second copy would turn up on the way back, where the
  // titles are checked in order.
  await tiles.getByText('Lunches that ruin your afternoon').dblclick();
  await heading('Lunches that ruin your afternoon');
  await onView('.top-row').getByRole('button', { name: 'Save' }).tap();
  await page.getByText('Saved this list').waitFor();
  await onView('.author').dblclick();
  await heading('Mila Adendorff');
  await onView('user-list-item').getByText('Tables worth a haircut').tap();
  await heading('Tables worth a haircut');
  await button('Book Otter & Thistle').tap();
  await page.getByText('OpenTable Booking').waitFor();

  // The first step back closes the booking modal and leaves the page below it in place.
  await page.evaluate('history.back()');
  await page.locator('ion-modal').waitFor({ state: 'detached' });
  // The same influencer was opened twice on the way, from the feed and from the list, so the title
  // appears twice on the way back.
  for (const title of ['Mila Adendorff', 'Lunches that ruin your afternoon', 'Mila Adendorff']) {
    await page.goBack();
    await heading(title);
  }
  await page.goBack();
  await onView('zelkfluencers-list-card').first().waitFor();
});

test("shows an influencer's newly published list in a guest's feed", async () => {
  await app.page.goto('/tabs/tabs/account/saved-items?user=mila');
  await button('Create List').tap();
  await app.page.getByPlaceholder('List name...').fill('Verandas in the rain');
  await button('Ok').tap();
  await app.page.getByText('Verandas in the rain').tap();
  await button('Add Place').tap();
  await app.page.getByPlaceholder('Search...').fill('lumen');
  await app.page.locator('venue-search-modal').getByText('Casa Lumen').tap();
  await app.page.locator('place-row').getByText('Casa Lumen').waitFor();
  await onView('.top-row').getByRole('button', { name: 'Options' }).tap();
  // Listens before the tap, so that the answer cannot slip by. The guest must not load the feed
  // until the list is published.
  const published = app.answerTo('updatePlaceCollection');
  await button('Publish').tap();
  await published;

  await app.newPhone();
  await app.page.goto('/zodavur');
  // The new list may be anywhere in the feed: scroll until it appears.
  await app.page.waitForFunction(`
    document.body.innerText.includes('Verandas in the rain') ||
    void document.querySelector('.ion-content-scroll-host')?.scrollBy(0, 100)
  `);
  await onView('zelkfluencers-list-card').getByText('Verandas in the rain').tap();
  await onView('entity-list-slot').getByText('Casa Lumen').waitFor();
});
