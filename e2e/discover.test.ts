/*
 * Covers the Discover tab: its slides, its "Around me" button, how it loads and recovers, and the
 * newsletter question. Tests prepare the backend's records, or the trouble that the next request
 * should meet, before the step that sends the request, and then judge the result by what the page
 * shows or by which requests were made. `home` limits searches to this tab, because other tabs are
 * visited along the way, and `slide` finds a featured card by its title.
 */
import { deepEqual, equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import type { Response } from 'playwright-core';
import { changeRecord, storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const home = () => app.page.locator('app-discover');
const slide = (title: string) => home().locator('featured-slider-card').getByRole('button', { name: title });

const postDataOf = (response: Response) => response.request().postData() ?? '';

test("opens places with a topic's category and price, even after another category was chosen", async () => {
  const { page, backend } = app;
  const topic = (await storedRecords(backend, 'VenueCategoryTopics')).find(({ price }) => price === 1);
  // Changed before `goto`, so that the first load of the tab already gets the pinned topic.
  await changeRecord(backend, 'VenueCategoryTopics', topic.id, { pinToTop: true });
  const summary = page.locator('places search-bar .summary');

  await page.goto('/tabs?user=ann');
  for (const visit of ['first', 'second']) {
    // A key press goes to the focused button and needs no pointer position, so it also works for a
    // slide outside the visible part of the slider.
    await slide(topic.title).press('Enter');
    await summary.getByText('Restaurants • $', { exact: true }).waitFor();
    // The first visit leaves "Coffee" chosen on the Places tab. The second only has to show that
    // the topic replaces that choice, so it ends here.
    if (visit === 'second') break;
    await page.locator('places categories-bar').getByRole('button', { name: 'Coffee' }).click();
    await summary.getByText('Coffee • $').waitFor();
    await page.getByRole('tab', { name: 'Discover' }).click();
  }
});

test('says that an offer is no longer available, even if it is tapped before its venue has loaded', async () => {
  const { page, backend } = app;
  const topic = (await storedRecords(backend, 'VenueCategoryTopics')).find(({ type }) => type === 'offer');
  await changeRecord(backend, 'SpecialOffer', topic.itemId, { status: 'INACTIVE' });
  await app.holdBack('GetSpecialOfferImages');
  await page.goto('/tabs?user=ann');
  await slide(topic.title).press('Enter');
  await page.getByText('This offer is no longer available!').waitFor();
});

test('opens the map at the user’s position from "Around me", even after the map was moved', async () => {
  const { page } = app;
  const sights = page.locator('map-cards');
  await page.goto('/tabs?user=ann');
  for (const visit of ['first', 'second']) {
    await home().getByRole('button', { name: 'Around me', exact: true }).last().click();
    await sights.getByText('Crooked Bicycle Bar').waitFor();
    if (visit === 'second') break;
    const { mouse } = page;
    // Each drag moves the map 240 pixels left and 300 up, so two move it by 480 and 600. The wait
    // after the loop confirms that this was far enough for the bar to leave the cards.
    for (let drags = 0; drags < 2; drags++) {
      await mouse.move(300, 500);
      await mouse.down();
      await mouse.move(60, 200, { steps: 5 });
      await mouse.up();
    }
    // Without this wait, the second visit could find the card left over from the first and pass
    // without the map having returned.
    await sights.getByText('Crooked Bicycle Bar').waitFor({ state: 'detached' });
    await page.getByRole('tab', { name: 'Discover' }).click();
  }
});

test('ignores a late response for the previous city', async () => {
  const { page } = app;
  await page.goto('/tabs?user=ann');
  await slide('Twelve seats and a piano').waitFor({ state: 'attached' });
  // Set only after the first city has loaded, so that the trouble meets the request for
  // Johannesburg and not the one at the start.
  await app.troubleNext('searchFeaturedPlaces', { answer: 'late' });
  // Starts listening before the city changes and picks the response by the city in its request, as
  // London's request goes to the same operation.
  const late = page.waitForResponse((response) => /searchFeaturedPlaces.*Johannesburg/.test(postDataOf(response)));
  await app.chooseCity('Johannesburg');
  await app.chooseCity('London');
  await slide('Soho, downstairs').waitFor({ state: 'attached' });
  // A response is reported once its headers arrive. `finished` also waits for the body, without
  // which the app could not have used it yet.
  await (await late).finished();
  // Wait a moment. If the app wrongly used the late response, the page would show its content by then.
  await page.evaluate('new Promise((done) => requestAnimationFrame(() => setTimeout(done)))');
  equal(await slide('Soho, downstairs').count(), 1);
  equal(await slide('Up you go').count(), 0);
});

test('loads the Discover tab once the connection returns after an offline start', async () => {
  const connect = await app.startOffline();
  await app.page.goto('/tabs?user=ann');
  await home().getByText('No internet has been detected!').waitFor();
  await connect();
  await slide('Twelve seats and a piano').waitFor({ state: 'attached' });
  await home().getByText('Restaurants').waitFor();
});

test('retries only the failed request, and only while the Discover tab is visible', async () => {
  const { page } = app;
  // Drops the connection and restores it, which gives the app a reason to retry what failed.
  const comeBack = () =>
    page
      .context()
      .setOffline(true)
      .then(() => page.context().setOffline(false));
  await app.troubleNext('searchFeaturedPlaces', { answer: 'error' });
  await page.goto('/tabs?user=ann');
  // A card appears although the featured places failed, so the other requests of the tab have done
  // their work before the calls are counted.
  await home().locator('featured-slider-card img-fade.loaded').first().waitFor();
  const operations = ['searchFeaturedPlaces', 'listVenueCategoryTopicss', 'listPodcastsByStatus'];
  const calls = () => Promise.all(operations.map(app.callsOf));
  const before = await calls();

  await page.getByRole('tab', { name: 'Places' }).click();
  await page.locator('place-card').first().waitFor();
  await comeBack();
  // Choosing a category and waiting for its summary gives a wrong retry time to show up in the
  // counts before they are compared.
  await page.locator('places categories-bar').getByRole('button', { name: 'Coffee' }).click();
  await page.locator('places search-bar .summary').getByText('Coffee').waitFor();
  deepEqual(await calls(), before);

  await page.getByRole('tab', { name: 'Discover' }).click();
  await slide('Twelve seats and a piano').waitFor({ state: 'attached' });
  // Only the failed operation may be called again: counts of 1, 1 and 1 become 2, 1 and 1.
  deepEqual(await calls(), [before[0] + 1, before[1], before[2]]);
});

test('requests no topics for a guest, and leaves no space for them', async () => {
  const { page } = app;
  const asked: string[] = [];
  // Attached before `goto`, so that the requests of the first load are recorded too.
  page.on('request', (request) => asked.push(request.postData() ?? ''));
  await page.goto('/tabs');
  await home().getByRole('button', { name: 'Lucky dip' }).waitFor();
  // A request that never comes cannot be awaited. The test waits for the city and then for places
  // on another tab, by which time a request for topics would have been recorded.
  await page.waitForFunction(`store.getObject('city')`);
  await page.getByRole('tab', { name: 'Places' }).click();
  await page.locator('place-card').first().waitFor();
  equal(asked.filter((query) => query.includes('listVenueCategoryTopicss')).length, 0);
  equal(await home().locator('.featured, featured-slider-card').count(), 0);
});

test('opens the Discover tab for the first time without layout shifts', async () => {
  const { page } = app;
  // Runs before the app's own scripts, so the sum exists from the start. `buffered` also delivers
  // shifts that happened before the observer was registered.
  await page.addInitScript(`{
    globalThis.shifts = 0;
    new PerformanceObserver((list) => {
      for (const { value } of list.getEntries()) shifts += value;
    }).observe({ type: 'layout-shift', buffered: true });
  }`);
  await page.goto('/tabs?user=ann');
  await home().locator('featured-slider-card img-fade.loaded').first().waitFor();
  const shifts = await page.evaluate<number>('shifts');
  ok(shifts <= 0.05, `The page has moved by ${shifts}`);
});

test('asks about the newsletter once, and not together with the notice about a new version', async () => {
  const { page } = app;
  const versionIsChecked = () => page.waitForRequest((request) => !!request.postData()?.includes('getZelkConfigs'));
  await page.addInitScript(`localStorage.removeItem('CapacitorStorage.shown-mailing-modal')`);
  // The check can happen during the load or much later. Listening from here and awaiting it at the
  // end covers both.
  const checked = versionIsChecked();
  await page.goto('/tabs?user=dina');
  const question = page.locator('zelk-mailing-list-modal');
  await question.getByRole('textbox').fill('dina.daniels@example.com');
  // Listens for the changed profile before the click that sends it. The test goes on once the
  // answer is on its way to the backend.
  const saved = page.waitForRequest((request) => !!request.postData()?.includes('"inMailingList":true'));
  await question.getByRole('button', { name: 'Yes please' }).click();
  await saved;
  await app.chooseCity('London');
  await checked;
  equal(await question.count(), 0);
});
