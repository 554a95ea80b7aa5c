/*
 * Tests the list of events: its guide, its filters, and how it behaves when time passes, the phone
 * is rotated or the city changes. The tests act on the visible page, but often read `events` from
 * the app's store, which lets them judge the whole loaded list at once. `all` connects the two:
 * after a tap or another change, it waits until every loaded event fits, which shows that the new
 * list has arrived.
 */
import { deepEqual, equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const cards = () => app.page.locator('event-card');
const summary = () => app.page.locator('search-bar .summary');
const category = (name: string) => app.page.locator('categories-bar').getByRole('button', { name });

/** Waits until the list has events and all of them meet this condition. */
const all = (condition: string) =>
  app.page.waitForFunction(`{
    const { items = [] } = store.getList('events') ?? {};
    items.length && items.every((event) => ${condition});
  }`);

test('shows the guide of the events tab only once, and opens an event from its card', async () => {
  const { page } = app;
  // `removeItem` returns undefined, and `sessionStorage` keeps that as the text "undefined". The
  // next page load finds a value and skips the removal. The guide's key is thus removed just once,
  // and what the app stores there afterwards survives.
  await page.addInitScript(`sessionStorage.begun ??= localStorage.removeItem('CapacitorStorage.events-guide-modal')`);
  await page.goto('/tabs');
  await page.getByRole('tab', { name: 'Events' }).click();
  const guide = page.locator('zelk-explainer-modal');
  await guide.getByRole('button', { name: 'Next' }).click();
  await guide.getByRole('button', { name: 'Next' }).click();
  await guide.getByRole('button', { name: 'Done' }).click();
  await guide.waitFor({ state: 'detached' });

  await cards().first().getByRole('heading').click();
  await page.waitForURL(/\/event\/[^/]+\/(DEFAULT|REPEAT)$/);
  await page.goBack();
  await cards().first().getByRole('button', { name: 'Share' }).click();
  await page.getByRole('button', { name: 'Copy' }).waitFor();
  equal(await guide.count(), 0);
});

test('ignores a late response for the previous category', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/events');
  await cards().first().waitFor();
  // Start listening before the click and await the response later, or it could be missed. The
  // search for Comedy is recognised by its request body.
  const late = page.waitForResponse((answer) => !!answer.request().postData()?.includes('"Comedy"'));
  // The delay hits the next search, which is the one for Comedy, so the answer for Live Music can
  // overtake it.
  await app.troubleNext('searchElasticEvents', { answer: 'late', milliseconds: 1000 });
  await category('Comedy').click();
  await category('Live Music').click();
  await all(`event.categories.includes('Live Music')`);
  // The check above can pass before the late answer arrives, so the same check is repeated after
  // it.
  await (await late).finished();
  await all(`event.categories.includes('Live Music')`);
  equal(await summary().textContent(), 'Live Music');
});

test('filters events by "Tomorrow" in Afrikaans, and clears the filter', async () => {
  const page = await app.newPhone({ locale: 'af-ZA' });
  await page.goto('/tabs/tabs/events');
  await cards().first().waitFor();
  await page.getByRole('button', { name: 'Wys filters' }).click();
  const filters = page.locator('search-filter-modal');
  await filters.getByRole('button', { name: 'Môre' }).click();
  await filters.getByRole('button', { name: 'Filtreer' }).click();
  await summary().getByText('Môre').waitFor();
  // `setHours(24, 0, 0, 0)` gives the coming midnight. An event passes if it starts less than 26
  // hours after that: on a Wednesday, before 2 am on Friday. Repeated events pass whatever their
  // `startDate` is.
  await all(`event.type === 'REPEAT' || new Date(event.startDate) - new Date().setHours(24, 0, 0, 0) < 26 * 3_600_000`);

  await page.getByRole('button', { name: 'Wys filters' }).click();
  await filters.getByRole('button', { name: 'Wis alles' }).click();
  await summary().waitFor({ state: 'detached' });
});

test('offers to remove a filter that matches no events', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/events?subCategory=Underwater');
  await page.getByRole('heading', { name: 'No events found' }).waitFor();
  equal(await summary().textContent(), 'Underwater');
  await page.getByRole('button', { name: 'Remove sub category filter' }).click();
  await cards().first().waitFor();
});

test('removes events that have ended when the user returns to the app', async () => {
  const { page } = app;
  // The clock must be installed before the page loads, so that the app runs on it from the start.
  await page.clock.install();
  await page.goto('/tabs/tabs/events');
  await cards().first().waitFor();
  const isAhead = `event.type === 'REPEAT' || new Date(event.endDate) > new Date()`;
  await all(isAhead);
  await page.clock.fastForward('30:00:00');
  // Makes sure that the list does hold ended events at this point. Without that, the last check
  // would pass even if nothing was removed.
  ok(!(await page.evaluate(`store.getList('events').items.every((event) => ${isAhead})`)));
  await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  await all(isAhead);
});

test('keeps the visible event in its place when events that have ended are removed above it', async () => {
  const { page } = app;
  const tomorrowNoon = new Date().setHours(36, 0);
  await page.clock.install({ time: tomorrowNoon });
  await page.goto('/tabs/tabs/events');
  await cards().first().waitFor();
  // With cards 450 pixels high, 12 * 450 + 130 = 5530 puts the top edge 130 pixels into the card
  // at index 12. The card after it, at index 13, is the one whose place is compared.
  await page.locator('events .ion-content-scroll-host').evaluate((list) => list.scrollTo(0, 12 * 450 + 130));
  await page.getByRole('button', { name: 'Back to the top' }).waitFor();
  const { id, title } = (await page.evaluate(`store.getList('events').items[13]`)) as { id: string; title: string };
  // The card is found by its title, since its index changes once earlier events are gone.
  const card = cards().filter({ has: page.getByRole('heading', { name: title, exact: true }) });
  const place = await card.boundingBox();
  await page.clock.fastForward('12:00:00');

  await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  await page.waitForFunction(`store.getList('events').items[13].id !== '${id}'`);
  // Losing one card above moves the scroll position from 5530 to 5080, which is less than 5400.
  // This shows that the list has made up for the cards that went.
  await page.waitForFunction(`document.querySelector('events .ion-content-scroll-host').scrollTop < 12 * 450`);
  deepEqual(await card.boundingBox(), place);
});

test('clears the filters of events with "Give Me It All", and keeps those of places', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places');
  await page.locator('place-card').first().waitFor();
  await category('Coffee').click();
  await page.getByRole('tab', { name: 'Events' }).click();
  await cards().first().waitFor();
  const events = page.locator('events');
  // Both tabs can be in the document now, each with its own categories bar, so the search is
  // limited to the events tab.
  await events.locator('categories-bar').getByRole('button', { name: 'Comedy' }).click();
  await events.locator('search-bar .summary').waitFor();
  await events.getByRole('button', { name: 'Search' }).click();
  await page.locator('search').getByText('See all').click();
  await page.getByRole('button', { name: 'Give Me It All' }).click();
  await events.locator('search-bar .summary').waitFor({ state: 'detached' });
  // The summary can vanish before the new list arrives. An event outside Comedy shows that it has.
  await page.waitForFunction(`store.getList('events')?.items.some(({ categories }) => !categories.includes('Comedy'))`);
  await page.getByRole('tab', { name: 'Places' }).click();
  equal(await page.locator('places search-bar .summary').textContent(), 'Coffee');
});

test('stays at the same card when the phone is rotated, and starts at the first after a change of city', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/events');
  await cards().first().waitFor();
  await page.locator('events .ion-content-scroll-host').evaluate((list) => list.scrollTo(0, 10 * 450));
  await page.getByRole('button', { name: 'Back to the top' }).waitFor();
  await page.setViewportSize({ width: 844, height: 390 });
  // Ten cards of 450 pixels were scrolled past. In landscape a card takes 176, so the same card is
  // at the top at 1760.
  await page.waitForFunction(`document.querySelector('events .ion-content-scroll-host').scrollTop === 10 * 176`);
  await page.getByRole('tab', { name: 'Places' }).click();
  await page.locator('place-card').first().waitFor();
  // The city changes while the places tab is shown, so the events tab has to renew its list in the
  // background.
  await page.evaluate(
    `store.setObject('city', store.getList('cities').items.find((city) => city.title === 'Johannesburg'))`,
  );
  await all(`event.city === 'Johannesburg'`);
  await page.getByRole('tab', { name: 'Events' }).click();
  await cards().first().waitFor();
  const first = (await page.evaluate(`store.getList('events').items[0].title`)) as string;
  await page.getByRole('heading', { name: first }).waitFor();
});

test('filters by "Tomorrow" in the city’s time zone, for a user in Sydney', async () => {
  const page = await app.newPhone({ timezoneId: 'Australia/Sydney' });
  await page.goto('/tabs/tabs/events');
  await cards().first().waitFor();
  await page.getByRole('button', { name: 'Show filters' }).click();
  const filters = page.locator('search-filter-modal');
  await filters.getByRole('button', { name: 'Tomorrow' }).click();
  await filters.getByRole('button', { name: 'Filter', exact: true }).click();
  await summary().getByText('Tomorrow').waitFor();
  await cards().first().waitFor();
  const titles = (await page.evaluate(`store.getList('events').items.map(({ title }) => title)`)) as string[];
  // If the app used Sydney's time zone by mistake, it would list tonight's concert under "Tomorrow", and omit
  // tomorrow's supper.
  ok(titles.includes('Smoke & Fire Supper'));
  ok(!titles.includes('Piano After Dark'));
});
