/*
 * Runs the search filter modal in a real browser, once through the places page and twice opened
 * directly for events. The first test follows the filters from the modal to the summary in the
 * search bar and back into the modal. The event tests read what the modal answers from the page's
 * global `answer`, and set the page's clock before loading it, so that the calendar starts from a
 * known day.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

/**
 * Looks the modal up through `app.page` at each call, so the helpers below follow whichever page
 * is current, such as the new phone of the last test.
 */
const modal = () => app.page.locator('search-filter-modal');
const tap = (name: string) => modal().getByRole('button', { name, exact: true }).click();

/** The titles of all selected buttons. */
const chosen = () => modal().locator('[aria-pressed=true]').allInnerTexts();

test('applies the filters of venues, shows them when opened again, and clears them', async () => {
  const { page } = app;
  const summary = page.locator('search-bar .summary');
  const openFilters = () => page.getByRole('button', { name: 'Show filters' }).click();
  await page.goto('/tabs/tabs/places');
  await page.locator('place-card').first().waitFor();

  await openFilters();
  await tap('Restaurants');
  await page.getByRole('group', { name: 'Cuisines' }).getByRole('button', { name: 'Show More' }).click();
  await tap('Greek');
  await tap('Splash the cash ($$$)');
  await tap('Closest To Me');
  await page.getByText('Only Show Places Open Now').click();
  const slider = page.getByRole('slider');
  await slider.press('ArrowRight');
  await tap('Filter');
  await modal().waitFor({ state: 'detached' });
  // The order is fixed by the summary, not by the taps: the price was tapped after Greek but
  // stands before it. The single key press on the slider must give 4 km.
  equal(await summary.textContent(), 'Restaurants • $$$ • Greek • 4Km');

  await openFilters();
  await page.getByText('4 Km').waitFor();
  // Titles come in page order. The test never taps 'All', so that one is a selection the modal
  // makes itself.
  deepEqual(await chosen(), ['Restaurants', 'Greek', 'Splash the cash ($$$)', 'All', 'Closest To Me']);
  await page.getByRole('switch', { name: 'Only Show Places Open Now', checked: true }).waitFor();
  await tap('Drinks');
  // Closing without 'Filter' must drop the tap on Drinks, so the summary stays as it was.
  await tap('Close');
  await modal().waitFor({ state: 'detached' });
  equal(await summary.textContent(), 'Restaurants • $$$ • Greek • 4Km');

  await openFilters();
  await tap('Clear All');
  await summary.waitFor({ state: 'detached' });
});

test('filters events by a date from the calendar', async () => {
  const { page } = app;
  await page.clock.install({ time: new Date('2026-05-15T20:40') });
  await page.goto('/tabs');

  await app.openModal('search-filter-modal', { type: 'EVENT' });
  await tap('Choose a date');
  // The calendar may still be scrolling to this month, and a tap would hit a day of another one.
  await page.getByRole('button', { name: 'Thursday, May 21' }).dispatchEvent('click');
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('button', { name: '21/05/2026', pressed: true }).waitFor();
  await tap('Filter');
  await modal().waitFor({ state: 'detached' });
  const { when, start, days } = await page.evaluate<{ when: string; start: string; days: number }>(`answer.dateData`);
  // One chosen day becomes a start at midnight, without a time zone, and a length of 1 day.
  deepEqual([when, start, days], ['Custom', '2026-05-21T00:00:00', 1]);

  // Feeds the answer back in, as a page would on reopening, to check that the modal can read its
  // own output.
  await app.openModal('search-filter-modal', { type: 'EVENT', currentDaySelected: when, customDate: start });
  await page.getByRole('button', { name: '21/05/2026', pressed: true }).waitFor();
  await tap('Clear All');
  await modal().waitFor({ state: 'detached' });
  equal(await page.evaluate(`answer.dateData.when`), 'All');
});

test("offers dates from today on in the city's time zone, for a user in Sydney", async () => {
  const page = await app.newPhone({ timezoneId: 'Australia/Sydney' });
  // This moment is 21:00 UTC: still May 21 in the city at these coordinates, but already 07:00 on
  // May 22 in Sydney. A calendar that used the phone's date would disable May 21.
  await page.clock.install({ time: new Date('2026-05-21T23:00+02:00') });
  await page.goto('/tabs');
  await app.openModal('search-filter-modal', { type: 'EVENT', place: { location: { lat: -33.92, lon: 18.42 } } });
  await tap('Choose a date');
  await page.getByRole('button', { name: /Thursday, May 21/, disabled: false }).waitFor();
  // No day is tapped, so the date on the button below is the one the calendar starts with.
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('button', { name: '21/05/2026', pressed: true }).waitFor();
});
