/*
 * Checks which events are listed depending on when they begin and end, and what happens if loading
 * them fails. Before each test, four events are written to the backend with times relative to the
 * present, so they are always running or just over. `count()` doesn't wait, so absence is checked
 * only after something else has shown that the list is there.
 */
import { equal } from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

const card = (title: string) => app.page.locator('event-card', { hasText: title });
const shownIn = (place: string, title: string) => app.page.locator(place).getByText(title).first();

/**
 * A negative count lies in the past: `hours(-0.5)` is 1,800,000 ms ago.
 */
const hours = (count: number) => Date.now() + count * 3_600_000;

/** Creates an event at The Blue Room, organised by Harbour Lights. */
async function holdEvent(title: string, start: number, end: number | null): Promise<void> {
  const events = await storedRecords(app.backend, 'Event');
  // Takes the remaining fields from a stored event; the fields below replace its identity,
  // promoter and times.
  const event = {
    ...events.find(({ id }) => id === 'event-piano-after-dark'),
    id: `event-${title}`,
    publisherId: 'publisher-harbour-lights',
    title,
    dateTime: start,
    startDate: new Date(start).toISOString(),
    endDate: end && new Date(end).toISOString(),
  };
  await fetch(`${app.backend.address}/test/records/Event`, { method: 'POST', body: JSON.stringify(event) });
}

// The first three are still on: one spans ten days with now in the middle, one ends in three
// hours, one has no known end. "Missed It" ended 0.2 hours, or 12 minutes, ago.
beforeEach(async () => {
  await holdEvent('Ten Days of Tango', hours(-5 * 24), hours(5 * 24));
  await holdEvent('Half an Hour Ago', hours(-0.5), hours(3));
  await holdEvent('Nobody Knows How Long', hours(-0.4), null);
  await holdEvent('Missed It', hours(-3), hours(-0.2));
});

test('lists an event until it ends: in the events tab, the search, its venue and its promoter', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/events');
  await page.waitForFunction(`store.getList('events')?.items.some(({ title }) => title === 'Ten Days of Tango')`);
  const titles = (await page.evaluate(`store.getList('events').items.map(({ title }) => title)`)) as string[];
  for (const title of ['Half an Hour Ago', 'Nobody Knows How Long', 'Ten Days of Tango', 'Missed It']) {
    // Asking for exactly one also catches an event that is listed twice. The title is the message
    // on failure.
    equal(titles.filter((other) => other === title).length, title === 'Missed It' ? 0 : 1, title);
  }

  await page.getByRole('button', { name: 'Search' }).click();
  await page.getByRole('searchbox').fill('tango');
  await shownIn('search', 'Ten Days of Tango').waitFor();
  await page.getByRole('searchbox').fill('half an hour');
  await shownIn('search', 'Half an Hour Ago').waitFor();

  for (const path of ['place/venue-the-blue-room', 'promoter/publisher-harbour-lights']) {
    await page.goto(`/${path}`);
    // The slider has to be loaded before the counts below, or "Missed It" would be absent for the
    // wrong reason.
    await scrollTo(page, 'event-slider a');
    equal(await shownIn('event-slider', 'Ten Days of Tango').count(), 1);
    equal(await shownIn('event-slider', 'Half an Hour Ago').count(), 1);
    equal(await shownIn('event-slider', 'Missed It').count(), 0);
  }
});

test('includes events that began earlier in the list for tomorrow, if they are still on then', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/events');
  // Makes sure the event is listed at first, so that its later absence comes from the filter.
  await card('Half an Hour Ago').waitFor();
  await page.getByRole('button', { name: 'Show filters' }).click();
  const filters = page.locator('search-filter-modal');
  await filters.getByRole('button', { name: 'Tomorrow' }).click();
  await filters.getByRole('button', { name: 'Filter', exact: true }).click();
  // The last expression in the braces is the value being waited for. "Ten Days of Tango" has five
  // days left and so is on tomorrow.
  await page.waitForFunction(`{
    const titles = store.getList('events')?.items.map(({ title }) => title);
    titles?.includes('Ten Days of Tango') && !titles.includes('Half an Hour Ago');
  }`);
});

test('shows a notice if some of the events fail to load, and loads them on a retry', async () => {
  const { page } = app;
  await app.loseAll('searchElasticEvents');
  await page.goto('/tabs/tabs/events');
  const notice = page.getByText('Some events couldn’t be loaded.');
  await notice.waitFor();
  // Removes the routes set on the page, so the retry can reach the backend.
  await page.unrouteAll();
  // A double tap on the button must do no harm.
  await page.locator('events').getByRole('button', { name: 'Try Again' }).dblclick();
  await card('Half an Hour Ago').waitFor();
  equal(await notice.count(), 0);
});
