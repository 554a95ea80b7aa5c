/*
 * Tests how a venue's events are shown and opened. The first tests scroll to the sliders on the
 * venue's page, follow a card or a full list to an event, and find the way back. The last ones
 * open each full list on its own and rewrite its requests, so that results come one by one and
 * both the first and the second page fail once.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

const list = (selector: string) => app.page.locator(`ion-modal ${selector}`);
const button = (name: string) => app.page.getByRole('button', { name });
const section = (title: string) => app.page.locator('zelk-section', { hasText: title });
/**
 * Measures the first match, which must be rendered: `boundingBox` returns null for an element that
 * is not visible.
 */
const widthOf = async (selector: string) => (await app.page.locator(selector).first().boundingBox())!.width;

test("opens a venue's events from the cards and the full lists, and leads back to the venue", async () => {
  const { page } = app;
  // Earlier pages stay in the DOM with the class `ion-page-hidden`, so the back button is taken
  // from the page in front.
  const goBack = (from: string) => page.locator(`${from}:not(.ion-page-hidden) ion-content ion-back-button`).click();
  await page.goto('/place/venue-the-blue-room');
  await scrollTo(page, 'repeat-event-slider a');
  await section('Upcoming Events').getByRole('link', { name: 'Piano After Dark' }).click();
  await page.waitForURL('**/event/event-piano-after-dark/DEFAULT*');
  await page.locator('event').getByRole('button', { name: 'Venue', exact: true }).click();
  // The venue's first page is still in the DOM. A second `entity` therefore shows that the event
  // has opened a page of its own.
  await page.locator('entity').nth(1).waitFor();
  await goBack('entity');
  // Two steps back, from the second venue page over the event to the first venue page, where the
  // weekly events are.
  await goBack('event');
  await section('Weekly Events').getByRole('button', { name: 'See All' }).click();
  const weekly = list('repeat-events-list');
  await weekly.getByText('Blue Mondays').waitFor();
  deepEqual(await weekly.locator('h2').allInnerTexts(), ['Monday', 'Every day']);
  await weekly.getByText('Blue Mondays').dblclick();
  await page.waitForURL('**/event/repeat-event-blue-mondays/REPEAT*');
  // Choosing an event must also close the list, even when it is clicked twice.
  equal(await weekly.count(), 0);
});

test('shows a single event at full width, without "See All"', async () => {
  const { page } = app;
  await page.goto('/place/venue-the-velvet-anchor');
  await scrollTo(page, 'event-slider a');
  // The only card fills the content except for 32 pixels: with a content of 390 pixels it would be
  // 358 wide.
  equal(await widthOf('event-slider a'), (await widthOf('venue-content')) - 32);
  equal(await section('Upcoming Events').getByRole('button', { name: 'See All' }).count(), 0);
});

for (const modal of ['event-list', 'repeat-events-list']) {
  test(`offers a retry if a page of the ${modal} fails to load`, async () => {
    const { page } = app;
    const rows = list(modal).locator('ion-item');
    // Each page of results contains one event. The first request for the second page fails.
    let isLost = false;
    await page.route('**/graphql', async (route) => {
      const request = route.request().postDataJSON();
      // A `nextToken` marks a request for a further page. The flag is set before the abort, so the
      // retry of the same request gets through.
      if (request.variables?.nextToken && !isLost) {
        isLost = true;
        await route.abort();
        return;
      }
      // With one event per answer, two events are enough to need a second page.
      if (request.query.includes('getEntity')) request.variables.limit = 1;
      // Hands the changed body to handlers registered earlier, or else to the network; `continue`
      // would skip those handlers.
      await route.fallback({ postData: request });
    });
    await page.goto('/tabs/tabs/places?user=ann');
    await app.troubleNext('getEntity', { answer: 'error' });
    await app.openModal(modal, { entityId: 'venue-the-blue-room' });
    await button('Try Again').waitFor();
    // The first page has failed, so there must be no rows beside the button.
    equal(await rows.count(), 0);
    await button('Try Again').click();
    await rows.first().waitFor();
    await app.tryAgain(rows.nth(1));
    await list(modal).getByText('Loading more').waitFor({ state: 'detached' });
    // Waiting for "Loading more" to go comes first, because `count` does not wait. Two rows mean
    // that the retry neither lost nor doubled an event.
    equal(await rows.count(), 2);
  });
}
