/*
 * Follows the links of an artist's page, from the search to the videos, line-up, venue and event,
 * and checks that "Try Again" recovers from a failed request for the artist or for the events.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name });

test('opens an artist from the search, then their videos, line-up, venue and event', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await button('Search').click();
  await page.locator('search').getByRole('searchbox').fill('inez');
  await app.troubleNext('getArtist', { answer: 'error' });
  await page.locator('search result-section').getByText('Inez Marlow').click();
  await page.waitForURL('**/artist/artist-inez-marlow');
  await button('Try Again').click();

  await button('On stage').click();
  const videos = page.locator('highlight-modal');
  await videos.locator('video').first().waitFor();
  // A visible video may still be paused, so this waits until at least one is playing.
  await page.waitForFunction(`[...document.querySelectorAll('highlight-modal video')].some(({ paused }) => !paused)`);
  await videos.getByRole('button', { name: 'Close' }).click();
  await videos.waitFor({ state: 'detached' });

  await page.locator('artist event-card').getByRole('button', { name: 'Line up' }).last().click();
  await page.locator('timeline-slot', { hasText: 'Inez Marlow' }).click();
  await button("Inez Marlow's Profile").click();
  await page.locator('ion-modal').first().waitFor({ state: 'detached' });
  // The line-up leads back to the artist whose page is already open. The modals must close without
  // a second page on top of the first.
  equal(await page.locator('artist').count(), 1);

  const evening = page.locator('artist event-card', { hasText: 'Piano After Dark' });
  await evening.getByRole('button', { name: 'The Blue Room' }).click();
  await page.waitForURL('**/place/venue-the-blue-room*');
  await page.goBack();
  await evening.getByRole('heading').click();
  await page.waitForURL('**/event/event-piano-after-dark/DEFAULT*');
});

test('loads an artist’s events again with "Try Again" after a failed request', async () => {
  const { page } = app;
  // Only the search for events fails here, while the request for the artist is left alone.
  await app.troubleNext('searchEvents', { answer: 'error' });
  await page.goto('/artist/artist-inez-marlow');
  await button('Try Again').click();
  await page.locator('artist event-card', { hasText: 'Piano After Dark' }).waitFor();
});
