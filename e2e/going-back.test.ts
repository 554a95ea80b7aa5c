/*
 * Checks that going back undoes one thing at a time: first a question, then the modal under it,
 * then the map or the page. Tests go back in the ways users do, by browser history, Android's back
 * button, the Escape key, a swipe or the app's own button, and then compare the path and what is
 * still open. Several replace browser or Ionic functions inside the page to create timing that is
 * hard to hit otherwise. Such replacements last until the next page load, except those made by
 * init scripts.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

/**
 * Leaves out the query, so an address opened with `?device=android` compares the same as one
 * without.
 */
const path = () => new URL(app.page.url()).pathname;

/**
 * Starts on Discover and switches tabs, rather than opening Places directly, so that the history
 * holds a page of the app to go back to.
 */
async function openPlaces(query = ''): Promise<void> {
  await app.page.goto(`/tabs/tabs/discover${query}`);
  await app.page.getByRole('tab', { name: 'Places' }).click();
  await app.page.locator('place-card').first().waitFor();
}

/** Opens a question over a venue's options. */
async function openQuestion(): Promise<void> {
  const { page } = app;
  await page.locator('entity .top-row').getByRole('button', { name: 'Options' }).click();
  await page.locator('ion-modal').getByText('Report').waitFor();
  // `void` discards the promise of the answer. Without it, `evaluate` would wait for an answer
  // that nobody has given yet.
  await page.evaluate(`void utils.presentYesNoAlert('Sure?', '')`);
  await page.locator('ion-alert').getByText('Sure?').waitFor();
}

// `before` runs ahead of the app's own scripts and `goBack` is run in the page for each step back.
// The second case hides the Navigation API, so the app has to manage without it; the third sends
// the event of Android's back button instead of using the history.
for (const { where, query, before, goBack } of [
  { where: 'in a browser', query: '', before: '', goBack: 'history.back()' },
  {
    where: 'in a browser without the Navigation API',
    query: '',
    before: `Object.defineProperty(globalThis, 'navigation', { value: undefined })`,
    goBack: 'history.back()',
  },
  {
    where: 'on an Android phone',
    query: '?device=android',
    before: '',
    goBack: `document.dispatchEvent(new Event('backbutton'))`,
  },
]) {
  test(`closes a modal or refuses a question before leaving the page, when the user goes back ${where}`, async () => {
    const { page } = app;
    const modal = page.locator('ion-modal');
    const venue = page.locator('entity');
    const openOptions = () => venue.locator('.top-row').getByRole('button', { name: 'Options' }).click();
    // Has to come before the page is opened, since init scripts apply only to later loads.
    await page.addInitScript(before);
    await openPlaces(query);
    await page.getByRole('button', { name: 'Show filters' }).click();
    await modal.getByRole('button', { name: 'Clear All' }).waitFor();
    await page.evaluate(goBack);
    await modal.waitFor({ state: 'detached' });

    await page.locator('place-card').first().getByRole('heading').click();
    await openOptions();
    await modal.getByText('Report').waitFor();
    await page.evaluate(goBack);
    await modal.waitFor({ state: 'detached' });

    await page.evaluate(`void utils.showAlert('Question', '')`);
    const answer = page.locator('ion-alert button');
    await answer.waitFor();
    await page.evaluate(goBack);
    // An alert that only informs must survive going back: this click needs its button to be still
    // there.
    await answer.click();
    await answer.waitFor({ state: 'detached' });

    await page.evaluate(`void utils.presentYesNoAlert('Sure?', '').then((yes) => (globalThis.isSure = yes))`);
    await answer.first().waitFor();
    await page.evaluate(goBack);
    // Compares with `false` strictly, because `isSure` is undefined until the question is
    // answered. Going back has to count as 'no', not leave the promise open.
    await page.waitForFunction('globalThis.isSure === false');

    // Repeats the modal after the alerts, to show that the steps refused so far left the history
    // in order: one step closes the modal, the next leaves the venue, and the last leaves the tab.
    await openOptions();
    await modal.getByText('Report').waitFor();
    await page.evaluate(goBack);
    await modal.waitFor({ state: 'detached' });
    await page.evaluate(goBack);
    await venue.waitFor({ state: 'detached' });
    equal(path(), '/tabs/tabs/places');
    await page.evaluate(goBack);
    await page.waitForURL('**/tabs/tabs/discover');
  });
}

test('closes one thing at a time when the user goes back repeatedly without a click in between', async (t) => {
  const { page } = app;
  // The test talks to the browser over the Chrome DevTools Protocol, which WebKit doesn't offer.
  if (await page.evaluate(`navigator.vendor.startsWith('Apple')`)) return t.skip('needs Chromium');
  // Chrome lets the app prevent one step after each click. Playwright's own functions count as clicks, so use Chrome's.
  const browser = await page.context().newCDPSession(page);
  const run = async (expression: string) => (await browser.send('Runtime.evaluate', { expression })).result.value;
  // Goes to the previous history entry, then expects the path followed by the names of what is
  // still open, in page order. For example, `goBack('/tabs/tabs/places', 'map-box')` waits for
  // '/tabs/tabs/places map-box'. There must be an earlier entry to go to.
  const goBack = async (...left: string[]) => {
    const { currentIndex, entries } = await browser.send('Page.getNavigationHistory');
    await browser.send('Page.navigateToHistoryEntry', { entryId: entries[currentIndex - 1]!.id });
    const found = `[location.pathname, ...[...document.querySelectorAll('map-box, ion-modal, ion-alert')]
      .map(({ localName }) => localName)].join(' ')`;
    // Polls, because the address can change for a moment before the app has put it back.
    await t.waitFor(async () => equal(await run(found), left.join(' ')), { timeout: 10_000 });
  };
  await openPlaces();
  await page.getByRole('button', { name: 'Map View' }).click();
  await page.locator('map-box').getByRole('button', { name: 'Filters' }).click();
  await page.getByRole('button', { name: 'Clear All' }).waitFor();
  // Three steps without a click in between: the filters close, then the map, and only then does
  // the tab change.
  await goBack('/tabs/tabs/places', 'map-box');
  await goBack('/tabs/tabs/places');
  await goBack('/tabs/tabs/discover');

  await page.getByRole('tab', { name: 'Places' }).click();
  await page.locator('place-card').first().getByRole('heading').click();
  await page.locator('entity .top-row').waitFor();
  const venue = path();
  await openQuestion();
  await goBack(venue, 'ion-modal');
  await goBack(venue);
  await openQuestion();
  await goBack(venue, 'ion-modal');
  // If the user goes back again while the app is undoing a step, the browser drops the app's own step.
  await run(`history.go = () => delete history.go`);
  await goBack('/tabs/tabs/places', 'ion-modal');
  await goBack(venue);
  await goBack('/tabs/tabs/places');
  await page.locator('entity').waitFor({ state: 'detached' });
});

test('closes one thing at a time on the first page in an Android browser, by the back button or the Escape key', async (t) => {
  const userAgent = 'Mozilla/5.0 (Linux; Android 10; K) AppleWebKit/537.36 Chrome/150.0.0.0 Mobile Safari/537.36';
  const page = await app.newPhone({ userAgent });
  // The browser sends the same request to the page on Escape as on Android's back button. So while the page can't see
  // the key, it stands for that button.
  await page.addInitScript(
    `addEventListener('keydown', (event) => globalThis.isBackButton && event.stopImmediatePropagation(), true)`,
  );
  // Opens the venue directly, so the app has no earlier page of its own to fall back on.
  await page.goto('/place/venue-the-blue-room');
  // `CloseWatcher` is what receives the close request on Escape or Android's back button, so the
  // test has no meaning in an engine without it.
  if (!(await page.evaluate(`'CloseWatcher' in globalThis`))) return t.skip('needs the engine of Android browsers');
  const modal = page.locator('ion-modal');
  const question = page.locator('ion-alert');
  // Switches between the two ways and returns to the first, to show that closing by one leaves
  // nothing behind that upsets the other.
  for (const isBackButton of [true, false, true]) {
    await page.evaluate(`globalThis.isBackButton = ${isBackButton}`);
    await openQuestion();
    await page.keyboard.press('Escape');
    await question.waitFor({ state: 'detached' });
    // The first press may close only the question. Ionic's own flag tells that the modal beneath
    // it is still open.
    equal(await page.evaluate(`document.querySelector('ion-modal').presented`), true);
    await page.keyboard.press('Escape');
    await modal.waitFor({ state: 'detached' });
  }
  equal(path(), '/place/venue-the-blue-room');
  // With nothing open, the page must leave the back button to the browser.
  await page.evaluate(`history.back = () => (globalThis.isHeld = true)`);
  await page.keyboard.press('Escape');
  // The flag would be set if the app answered the key with a step back of its own. `isBackButton`
  // is still true from the last round, so the press stands for the back button.
  equal(await page.evaluate('globalThis.isHeld'), undefined);
});

test('does not open a modal that finishes loading after the user has left its page', async () => {
  const { page } = app;
  await openPlaces();
  await page.locator('place-card').first().getByRole('heading').click();
  const options = page.locator('entity .top-row').getByRole('button', { name: 'Options' });
  await options.waitFor();
  const { promise: mayCome, resolve: letCome } = Promise.withResolvers<void>();
  // Holds back scripts requested from here on, so the code of the options modal can't arrive until
  // `letCome` is called.
  await page.route('**/*.js', async (route) => {
    await mayCome;
    await route.fallback();
  });
  // Listens and clicks together, so that the request can't pass before anyone waits for it. Going
  // back afterwards is then certain to happen while the script is loading.
  await Promise.all([page.waitForRequest('**/*.js'), options.click()]);
  await page.evaluate('history.back()');
  await page.locator('entity').waitFor({ state: 'detached' });
  letCome();
  await page.getByRole('button', { name: 'Show filters' }).click();
  await page.getByRole('button', { name: 'Clear All' }).waitFor();
  // By now the filter modal has opened, so a late options modal would raise the count to 2.
  equal(await page.locator('ion-modal').count(), 1);
});

test('closes the choice of menus when the user goes back in the browser', async () => {
  const { page, backend } = app;
  const records = await fetch(`${backend.address}/test/records/Entity`);
  const venues = (await records.json()) as { title: string; location: { lat: number; lon: number } }[];
  const { lat, lon } = venues.find(({ title }) => title === 'The Old Signal House')!.location;
  // Puts the phone at the venue's own coordinates before the list loads, so the app sees the user
  // as being there.
  await page.context().setGeolocation({ latitude: lat, longitude: lon });
  await openPlaces();
  const card = page.locator('place-card', { hasText: 'The Old Signal House' });
  await card.getByRole('button', { name: 'Menu', exact: true }).click();
  await page.getByText('Choose a menu to view...').waitFor();
  await page.evaluate('history.back()');
  await page.locator('ion-action-sheet').waitFor({ state: 'detached' });
  // Going back must use up its step on the choice of menus, without leaving the tab.
  equal(path(), '/tabs/tabs/places');
});

test("closes the map when the user goes back, and skips pages left with the app's own back button", async () => {
  const { page } = app;
  await openPlaces();
  await page.getByRole('button', { name: 'Map View' }).click();
  await page.locator('map-box').waitFor();
  await page.evaluate('history.back()');
  await page.locator('map-box').waitFor({ state: 'detached' });
  equal(path(), '/tabs/tabs/places');

  await page.locator('place-card').first().getByRole('heading').click();
  await page.locator('entity ion-content ion-back-button').click();
  await page.locator('entity').waitFor({ state: 'detached' });
  equal(path(), '/tabs/tabs/places');
  // The app's back button has already left the venue, so one browser step must reach Discover
  // rather than show the venue again.
  await page.goBack();
  await page.waitForURL('**/discover');
  await page.goto('/place/venue-the-blue-room?type=other');
  await scrollTo(page, 'review-slider');
  await page.getByRole('button', { name: 'See All' }).last().click();
  await page.locator('reviews ion-back-button').click();
  await page.locator('reviews').waitFor({ state: 'detached' });
  // The venue was opened from Discover by its address. With the reviews skipped, a single step
  // from the venue leads there.
  await page.goBack();
  await page.waitForURL('**/discover');
});

test('leaves the app when a signed-in user goes back after opening a bookmark of the welcome page', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account?user=ann');
  await page.waitForFunction(`globalThis.store?.getObject('currentUser')`);
  // A plain picture stands in the history as a page outside the app, which the last check can
  // recognise.
  await page.goto('/assets/logo/icon.png');
  await page.goto('/welcome');
  await page.waitForURL('**/tabs/tabs/discover');
  // The redirect from the welcome page must replace its history entry. If it added one, going back
  // would reach the welcome page and be sent forward again.
  await page.goBack();
  equal(path(), '/assets/logo/icon.png');
});

test('shows the last page after quick steps back and forth during a page transition', async () => {
  const { page } = app;
  await openPlaces();
  await page.locator('place-card').first().getByRole('heading').click();
  await page.locator('entity ion-content').waitFor();
  // Simulates a slow phone. The page transition starts only when the test calls `showPages`, and reports its end 300 ms
  // late.
  await page.evaluate(`{
    const outlet = document.querySelector('ion-router-outlet');
    const commit = outlet.commit.bind(outlet);
    const turn = new Promise((resolve) => (globalThis.showPages = resolve));
    outlet.commit = async (...pages) => {
      await turn;
      const isShown = await commit(...pages);
      await new Promise((resolve) => setTimeout(resolve, 300));
      return isShown;
    };
  }`);
  for (const step of ['back', 'forward', 'back']) {
    // Angular's router gives each navigation a higher number. Waiting for a higher one makes sure
    // it has taken up a step before the next follows, while the page transition is still held.
    const last = await page.evaluate('history.state.navigationId');
    await page.evaluate(`history.${step}()`);
    await page.waitForFunction(`history.state.navigationId > ${last}`);
  }
  await page.evaluate('showPages()');
  // Back, forward and back amount to one step back, so the venue must be gone and the list
  // visible, whatever order the delayed transitions end in.
  await page.waitForFunction(`!document.querySelector('entity')`);
  await page.locator('place-card').first().waitFor();
});

test('shows the back button on a page that was opened during another page transition', async () => {
  const { page } = app;
  const row = (title: string) => page.locator('profile-list ion-item', { hasText: title });
  await page.goto('/tabs/tabs/account?user=ann');
  await row('Saved').waitFor();
  // Holds every page transition in the tabs until `showPages` is called, so the second page opens
  // while the first is still waiting to be shown.
  await page.evaluate(`{
    const outlet = document.querySelector('ion-tabs ion-router-outlet');
    const commit = outlet.commit.bind(outlet);
    const turn = new Promise((resolve) => (globalThis.showPages = resolve));
    outlet.commit = (...pages) => turn.then(() => commit(...pages));
  }`);
  // Sends the event directly, because a normal click waits until the row is visible and uncovered,
  // which can't be relied on during a held transition.
  await row('Saved').dispatchEvent('click');
  // Asks only for the element to be attached, as the page isn't shown before its transition runs.
  await page.locator('saved-items ion-title').first().waitFor({ state: 'attached' });
  await row('Your Bookings').dispatchEvent('click');
  await page.locator('my-bookings ion-header.hydrated').nth(1).waitFor({ state: 'attached' });
  await page.evaluate('new Promise(requestAnimationFrame).then(showPages)');
  // Counts a button with zero opacity as hidden too, so being present in the page isn't enough.
  await page.waitForFunction(
    `document.querySelector('my-bookings ion-back-button').checkVisibility({ opacityProperty: true })`,
  );
});

test('does not animate a step back that the browser has animated itself', async () => {
  // Allows motion explicitly, so that a duration of 0 can't be put down to a preference for less
  // motion.
  const page = await app.newPhone({ reducedMotion: 'no-preference' });
  // Makes every `popstate` event claim that the browser has already animated the step. It must be
  // in place before the app loads.
  await page.addInitScript(`Object.defineProperty(PopStateEvent.prototype, 'hasUAVisualTransition', { value: true })`);
  await openPlaces();
  await page.locator('place-card').first().getByRole('heading').click();
  await page.locator('entity ion-content').waitFor();
  // Passes transitions on unchanged and notes the duration asked for. It is installed after the
  // venue has opened, so the noted value belongs to the step back.
  await page.evaluate(`{
    const outlet = document.querySelector('ion-router-outlet');
    const commit = outlet.commit.bind(outlet);
    outlet.commit = (entering, leaving, options) => {
      globalThis.duration = options.duration;
      return commit(entering, leaving, options);
    };
  }`);
  await page.evaluate('history.back()');
  await page.locator('entity').waitFor({ state: 'detached' });
  equal(await page.evaluate('duration'), 0);
});

test('opens the tapped tab while a page is still sliding out after a swipe back', async () => {
  const page = await app.newPhone({ reducedMotion: 'no-preference' });
  await page.goto('/tabs/tabs/discover?device=ios&user=ann');
  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.locator('app-account').getByText('Your Bookings').click();
  await page.locator('my-bookings').getByRole('heading').first().waitFor();
  // Waits until the account page is hidden, which means the transition to the bookings has ended
  // and the swipe starts from a settled page.
  await page.waitForFunction(`!document.querySelector('app-account:not(.ion-page-hidden)')`);
  // Clicks the first tab at the very moment the finger lifts, which is too early for the page to
  // have finished sliding out. `once` keeps later touches from switching tabs as well.
  await page.evaluate(`{
    const discover = document.querySelector('ion-tab-button');
    document.addEventListener('touchend', () => discover.click(), { once: true });
  }`);
  // Starts 4 pixels from the left edge, where iOS style pages listen for the swipe back, and ends
  // at x 334.
  await touch(page, { x: 4, y: 400, byX: 330 });
  await page.waitForFunction(`!document.querySelector('my-bookings:not(.ion-page-hidden)')`);
  await page.locator('app-discover').getByText('Zodavur', { exact: true }).waitFor();
  await page.getByRole('tab', { name: 'Profile' }).click();
  // The tap on the tab wins over the swipe: the bookings were hidden with their tab, not closed,
  // and come back with it.
  await page.locator('my-bookings').getByRole('heading').first().waitFor();
});

test('keeps the size of a large title after the user goes back', async () => {
  const page = await app.newPhone({ reducedMotion: 'no-preference' });
  await page.goto('/tickets?user=ann');
  await page.locator('own-tickets ion-item').first().tap();
  await page.locator('individual-ticket ion-back-button').tap();
  // The page is removed when the transition ends, so the sizes are read after the animation and
  // not during it.
  await page.locator('individual-ticket').waitFor({ state: 'detached' });
  // Ionic animates a copy of the title, and leaves the copy in the page. The title and its copy must have the same
  // size.
  const sizes = `[...document.querySelectorAll('ion-title.title-large')].map((title) => getComputedStyle(title).fontSize)`;
  // Two entries are expected, one for the title and one for its copy. A size left over from the
  // animation would differ from 34px.
  deepEqual(await page.evaluate(sizes), ['34px', '34px']);
});
