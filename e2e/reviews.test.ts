/*
 * Checks reading and writing reviews: paging, the details of a single review, the sign-in for
 * guests, and a draft that survives navigation and failed requests. The locators are functions or
 * lazy, so they find the rows and modals present at the time of use. The long test on writing is
 * one continuous story in which later figures depend on the review saved before.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

const rows = () => app.page.locator('review');
const modal = (selector: string) => app.page.locator(`ion-modal ${selector}`);
const button = (name: string) => app.page.getByRole('button', { name });

// The counts are the totals after each page. 32 reviews arrive as 15, 15 and 2, while exactly 15
// fill a single page, which is the case where the app can't tell from a short page that the list
// has ended.
for (const [venue, counts, rating] of [
  ['salt-ember', [15, 30, 32], '4.2 | 32 reviews'],
  ['the-blue-room', [15], '4.2 | 15 reviews'],
] as const) {
  test(`loads the reviews of ${venue} in pages of 15`, async () => {
    const { page } = app;
    await page.goto(`/reviews/venue-${venue}/ENTITY`);
    await page.getByText(rating).waitFor();
    for (const count of counts) {
      // Positions start at zero, so a count of 15 waits for position 14. The exact count
      // afterwards catches a page that brought too many rows.
      await rows()
        .nth(count - 1)
        .waitFor();
      equal(await rows().count(), count);
      await rows().last().scrollIntoViewIfNeeded();
    }
    await page.getByText('Loading more').waitFor({ state: 'detached' });
    equal(await rows().count(), counts.at(-1));
  });
}

test('opens a review with the venue’s reply, and one whose author has deleted their account', async () => {
  const { page } = app;
  await page.goto('/reviews/venue-marigold-kitchen/ENTITY');
  await page.getByText('4.3 | 3 reviews').waitFor();
  await rows().first().click();
  await modal('review-modal').getByText('Marigold Kitchen replied:').waitFor();
  await button('Close').click();
  await modal('review-modal').waitFor({ state: 'detached' });

  await rows().getByText('Anonymous').click();
  await modal('review-modal').getByText("Anonymous's Review").waitFor();
  equal(await modal('review-modal').getByText('replied:').count(), 0);
});

test('asks a guest to sign in before writing a review, and leads back to the venue', async () => {
  const { page } = app;
  await page.goto('/reviews/venue-the-old-signal-house/ENTITY');
  await page.getByText('No reviews at the moment.').waitFor();
  await button('Add My Review').last().click();
  await modal('app-signup').getByRole('button', { name: 'Close' }).click();
  // Closing the sign-in must not let the guest through to the form.
  equal(await modal('add-review').count(), 0);
  // The test started on the reviews, so there is no earlier page to return to. The button has to
  // work out the venue by itself.
  await button('back').click();
  await page.waitForURL('**/place/venue-the-old-signal-house');
});

test('shows a new review first in the list and on the venue’s page, and keeps its text after a failure', async () => {
  const { page } = app;
  const form = modal('add-review');
  const text = form.getByRole('textbox');
  const star = (row: number, stars: number) =>
    form
      .locator('rating-stars')
      .nth(row)
      .getByRole('button', { name: `${stars} of 5`, includeHidden: true });

  await page.goto('/place/venue-marigold-kitchen?user=ann');
  await scrollTo(page, 'review-slider');
  const section = page.locator('zelk-section', { has: page.locator('review-slider') });
  await section.getByRole('button', { name: 'See all' }).click();
  await app.troubleNext('getReview', { answer: 'error' });
  await button('Add My Review').click();
  await form.getByRole('button', { name: 'Try Again' }).click();
  await text.fill('The soup was warm.');
  // Fills rows 0 to 3 and leaves out the fifth, so saving must be refused with a message.
  for (const row of [0, 1, 2, 3]) await star(row, 5).click();
  await button('Save').click();
  await page.getByText('Please rate all aspects.').waitFor();

  // The user follows a link to another venue, and returns.
  await page.evaluate(`void openLink('com.app.zelk://place?id=venue-salt-ember')`);
  await page.locator('entity h1', { hasText: 'Salt & Ember' }).waitFor();
  await page.evaluate(`void openLink('com.app.zelk://place?id=venue-marigold-kitchen')`);
  // The same venue is now open a second time, further down in the history. The selector picks the
  // latest page, as does `section.last()` below.
  await scrollTo(page, 'entity:last-of-type review-slider');
  await section.last().getByRole('button', { name: 'See all' }).click();
  await button('Add My Review').click();
  await text.waitFor();
  equal(await text.inputValue(), 'The soup was warm.');
  await star(4, 1).click();
  await app.troubleNext('createReview', { answer: 'error' });
  await button('Save').click();
  await button('Try Again').waitFor();
  equal(await text.inputValue(), 'The soup was warm.');
  await app.troubleNext('createReview', { answer: 'lost' });
  // The double click must not store two reviews, which the total of four would reveal after the
  // three from before.
  await button('Try Again').dblclick();
  await form.waitFor({ state: 'detached' });
  // Three reviews at 4.3 add up to about 13, and 14 / 4 = 3.5. The new review thus counts as 1,
  // the stars of its last row, and not as 4.2, the mean of its five rows.
  await page.getByText('3.5 | 4 reviews').waitFor();
  await rows().first().getByText('The soup was warm.').waitFor();

  await button('Add My Review').click();
  await form.getByText('Your Review').waitFor();
  equal(await text.inputValue(), 'The soup was warm.');
  // A saved review opens for reading: its text and stars are there, but it can't be saved again or
  // changed.
  equal(await button('Save').count(), 0);
  equal(await star(4, 5).isDisabled(), true);

  await button('Close').click();
  await form.waitFor({ state: 'detached' });
  await button('back').click();
  await section.getByText('The soup was warm.').waitFor();
  await section.getByText('3.5 (4 reviews)').waitFor();
});

test('offers a retry if reviews fail to load', async () => {
  const { page } = app;
  await app.troubleNext('getEntity', { answer: 'error' });
  await page.goto('/reviews/venue-salt-ember/ENTITY');
  await button('Try Again').click();
  await rows().first().waitFor();

  // This failure hits the second page, when the first rows are already shown. Position 29 is the
  // thirtieth row, the last one of that page.
  await app.troubleNext('getEntity', { answer: 'error' });
  await rows().last().scrollIntoViewIfNeeded();
  await button('Try Again').click();
  await rows().nth(29).waitFor();
});
