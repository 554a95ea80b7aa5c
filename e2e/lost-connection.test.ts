/*
 * Checks in a browser that the app recovers by itself after the connection, single files or single
 * operations have failed. Each test causes a failure, waits until the page shows its effect, and
 * only then lets requests through again, so a success at the end can't come from a request that
 * never failed. The tests share `app`, which supplies the page and helpers that break requests,
 * while `page.unrouteAll()` ends failures that were set up as routes.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

for (const [path, title] of [
  ['place/venue-salt-ember', 'Salt & Ember'],
  ['event/event-harbour-lights-festival/DEFAULT', 'Harbour Lights Festival'],
  ['zododu/list/list-regulars', 'Regulars'],
]) {
  test(`loads a link to ${path} automatically once the connection returns`, async () => {
    const { page } = app;
    const connect = await app.startOffline();
    await page.goto(`/${path}`);
    await page.getByText('No internet has been detected!').waitFor();
    // This retry comes while the app is still offline, so the same message is expected after it.
    // That leaves the return of the connection as the trigger for loading the page.
    await page.getByRole('button', { name: 'Try Again' }).click();
    await page.getByText('No internet has been detected!').waitFor();
    await page.waitForFunction(`store.getKey('isOffline')`);
    await connect();
    await page.getByRole('heading', { name: title, level: 1 }).waitFor();
    equal(await page.getByText("couldn't find").count(), 0);
  });
}

test('loads failed pictures and icons again after the next successful response', async () => {
  const { page } = app;
  const tab = (name: string) => page.getByRole('tab', { name });
  // Pictures with `not-found` in their path are let through, because the test waits for this
  // replacement while the other pictures are blocked.
  const isOutsideScripts = ({ pathname }: URL) => /\.jpg$|ionicons/.test(pathname) && !pathname.includes('not-found');
  const icon = page.locator('ion-icon[name=settings-outline]').first();
  const picture = (file: RegExp) =>
    page
      .locator('place-card img')
      .first()
      .and(page.locator(`[src*="${file.source}"]`));
  await page.route(isOutsideScripts, (route) => route.abort());
  await page.goto('/tabs/tabs/account');
  await icon.waitFor();
  await tab('Places').tap();
  await picture(/not-found/).waitFor();
  // The `ion-icon` element exists even without its drawing, so only a missing `svg` inside it
  // shows that the download failed.
  equal(await icon.locator('svg').count(), 0);

  await page.unrouteAll();
  await tab('Events').tap();
  await page.locator('event-card').first().waitFor();
  await tab('Places').tap();
  await picture(/entities/).waitFor();
  await tab('Profile').tap();
  await icon.locator('svg').waitFor();
});

test('retries an icon if a captive portal answered with its own page', async () => {
  const { page } = app;
  const icon = page.locator('ion-icon[name=settings-outline]').first();
  const isFromOutside = ({ pathname }: URL) => /ionicons|graphql|identity/.test(pathname);
  // Without a `status`, Playwright answers with 200. So the request succeeds for the browser, and
  // only the content is wrong.
  await page.route(isFromOutside, (route) => route.fulfill({ contentType: 'text/html', body: '<html></html>' }));
  await page.goto('/tabs/tabs/account');
  await icon.waitFor();
  // After a tap, the app looks for missing icons and requests them again. Tap until it has sent this second request.
  await page.waitForFunction(`{
    document.body.click();
    performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('settings-outline.svg')).length > 1;
  }`);

  await page.unrouteAll();
  // The event goes straight to the body, so no element that happens to lie under a mouse pointer
  // is clicked.
  await page.locator('body').dispatchEvent('click');
  await icon.locator('svg > *').first().waitFor();
});

test('retries failed requests of the map and of modals automatically', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places?user=ann');
  await page.locator('place-card').first().waitFor();
  await page.waitForLoadState('networkidle');
  // The search fails only from here on, after the list has loaded and the network is idle, so the
  // list's own requests aren't hit.
  await app.loseAll('searchElasticPlaces');
  await page.getByRole('button', { name: 'Map View' }).tap();
  await page.locator('map-box error-type').waitFor();
  await page.unrouteAll();
  const parts: [modal: string, inputs: object, operation: string, text: string][] = [
    ['timeline-modal', { event: { id: 'event-harbour-lights-festival' } }, 'getEvent', 'Miss Almanac'],
    ['zelkfluencer-search', {}, 'searchElasticInfluencers', 'refilwe.pours'],
    ['share-signup-modal', {}, 'specialOffersByType', 'Next unlockable perks'],
  ];
  for (const [modal, inputs, operation] of parts) {
    await app.troubleNext(operation, { answer: 'drop' });
    await app.openModal(modal, inputs);
    await page.locator(modal).waitFor();
  }
  // The texts are checked after all three modals have been opened. Nothing is tapped in between,
  // so the dropped requests must have been repeated by the app.
  for (const [modal, , , text] of parts) await page.locator(modal).getByText(text).first().waitFor();
  await page.locator('map-cards').waitFor();
});
