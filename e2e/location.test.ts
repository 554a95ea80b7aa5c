/*
 * Tests how the app settles on the city whose places it shows: from the phone's position, from the
 * user's choice in the list of cities, or from what an earlier start has stored. The tests set
 * permissions and positions for a new phone, or replace the browser's location functions to
 * imitate refusals and failures. They read the result from the page's global `store`, which
 * changes some time after a tap, so `becomes` polls it. Replacements made with `evaluate` end with
 * the next page load, whereas those made with `addInitScript` start with it.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { invitationCode } from '../local-backend/subjects/lists/demo.ts';
import { cleo } from '../local-backend/subjects/users/demo-accounts.ts';
import { useApp } from './app.ts';

const app = useApp();

/**
 * Not the same as `refused`: without a setting, the permission is still open and the app can ask
 * for it, while an empty list grants nothing.
 */
const unasked = { permissions: undefined };
const refused = { permissions: [] };

/**
 * A function, because `newPhone` changes `app.page`. A locator stored once would keep pointing to
 * the earlier phone.
 */
const chooser = () => app.page.locator('locations-list');
const bar = () => chooser().locator('cities-bar');
const picture = (city: string) => chooser().locator('.cities').getByRole('button', { name: city });
/**
 * Returns code to run in the page, not the title itself. The `?.` operators let it yield undefined
 * while the app is still starting.
 */
const title = (slot: string) => `globalThis.store?.getObject('${slot}')?.title`;
/**
 * The name is placed between single quotes in the code, so it must not contain an apostrophe.
 */
const becomes = (city: string) => app.page.waitForFunction(`${title('city')} === '${city}'`);

test('shows what is around a new user who allows their location', async () => {
  const page = await app.newPhone(unasked);
  await page.goto('/tabs');
  await page.getByText("What's around you?").waitFor();
  // Granted before the button is tapped, so the app's request succeeds at once and no browser
  // prompt blocks the test.
  await page.context().grantPermissions(['geolocation']);
  await page.getByRole('button', { name: 'Use my location' }).click();
  await becomes('around me');
  // The title stays `around me`, and the city found for the position is kept in a separate
  // property.
  equal(await page.evaluate(`store.getObject('city').nearestCity`), 'Cape Town');
});

test('keeps the city that a new user chose instead of their location, after a restart', async () => {
  const page = await app.newPhone(unasked);
  await page.goto('/tabs');
  await page.locator('ion-alert').getByRole('button', { name: 'Choose a city' }).click();
  await chooser().locator('[slot=header]', { hasText: 'United Kingdom' }).click();
  await chooser().getByText('South Africa').click();
  await picture('Cape Town').click();
  await chooser().getByText('Sea Point').click();
  await becomes('Sea Point');
  // Waits until the app has noted that there was no location error. Reloading before that could
  // lose the state that the restart depends on.
  await page.waitForFunction(`store.getKey('geolocation-error') === false`);

  await page.reload();
  // The chosen area, Sea Point, doesn't survive the restart, but its city does.
  await becomes('Cape Town');
  equal(await page.locator('ion-alert').count(), 0);
});

test("asks one question at a time after a new user signs up for a friend's list", async () => {
  const page = await app.newPhone(unasked);
  const link = `https://zelk-trovane.example/share/user-saved-places?id=list-mum-and-dad&invite=${invitationCode}`;
  // The link contains `&` and `?`, so it must be encoded to arrive whole in the `open` parameter.
  await page.goto(`/welcome?open=${encodeURIComponent(link)}`);
  await page.getByText('You must be logged in to access that page').waitFor();
  await app.signInByPhone(cleo.phone);
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('checkbox', { name: 'I agree' }).click();
  await page.getByRole('button', { name: 'Finish' }).click();
  await page.getByText("Join the list 'Mum and Dad are in town'?").waitFor();
  // The question about the location is due as well, but it must wait. It appears only after the
  // user has joined and gone back.
  equal(await page.locator('ion-alert').count(), 1);
  await page.getByRole('button', { name: 'Yes' }).click();
  await page.getByRole('button', { name: 'Add Place' }).waitFor();
  await page.goBack();
  await page.getByText("What's around you?").waitFor();
});

// The distance decides what the user gets: about 100 km away, a button offers the nearest city,
// while far from every city the user picks one from the list.
for (const { where, latitude, longitude, answer, city } of [
  { where: '100 km from Cape Town', latitude: -33.09, longitude: 18.03, answer: 'Use Cape Town', city: 'Cape Town' },
  { where: 'far from every city', latitude: -1.28, longitude: 36.8, answer: 'Dubai', city: 'Dubai' },
]) {
  test(`says that no venues are near a user ${where}, and shows ${city}`, async () => {
    const page = await app.newPhone({ geolocation: { latitude, longitude } });
    await page.goto('/tabs');
    await page.getByText('Zelk Trovane has not verified any venues in your area yet.').waitFor();
    // The two cases show the answer in different places, an alert or the list of cities, so the
    // selector covers both.
    await page.locator('ion-alert, locations-list').getByRole('button', { name: answer }).click();
    await becomes(city);
  });
}

/** Opens the list of cities. The page's global variable `answer` receives the user's choice. */
async function openChooser(options: object): Promise<void> {
  // A list that is still closing would satisfy the wait for `bar()` below, and the test would then
  // tap in the wrong one.
  await chooser().waitFor({ state: 'detached' });
  // The promise of `openModal` settles when the list closes, so `void` keeps `evaluate` from
  // waiting for it. The options travel as JSON and must therefore be plain data.
  await app.page.evaluate(
    `void utils.openModal('locations-list', ${JSON.stringify(options)}).then((value) => (answer = value))`,
  );
  await bar().waitFor();
}

test('switches from another city back to places near the user, and lets the user choose several areas', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await becomes('around me');
  await openChooser({});
  await bar().getByText('London').click();
  await becomes('London');

  await openChooser({});
  await chooser().getByText('Places Near Me').click();
  await chooser().waitFor({ state: 'detached' });
  // The title reads `around me`, but the display title and the last main city must both name the
  // real city again, not London.
  equal(await page.evaluate(`store.getObject('city').displayTitle`), 'Cape Town');
  equal(await page.evaluate(title('lastMainCitySelected')), 'Cape Town');

  await openChooser({ multipleChoice: true, hideLocation: true });
  const add = chooser().getByRole('button', { name: 'Add Locations' });

  const titles = `answer.map(({ title }) => title)`;

  await picture('Cape Town').click();
  await chooser().getByText('Gardens').click();
  await add.waitFor();
  await chooser().locator('[slot=header]', { hasText: 'Cape Town' }).click();
  await picture('Johannesburg').click();
  await chooser().getByText('Melville').click();
  // The second tap takes London back, so it must be missing from the answer. The other areas keep
  // the order in which they were chosen.
  await bar().getByText('London').click();
  await bar().getByText('London').click();
  await bar().getByText('Dubai').click();
  await add.click();
  await chooser().waitFor({ state: 'detached' });
  deepEqual(await page.evaluate(titles), ['Gardens', 'Melville', 'Dubai']);
  // Choosing several areas only answers the caller. The city of the app stays as it was.
  equal(await page.evaluate(title('city')), 'around me');

  // The modal opens again with the areas chosen before. It must show them as selected, although it loads the cities
  // again.
  const chosen = await page.evaluate('answer');
  // The areas have left the page and return as JSON, so the list receives copies. It can't
  // recognise them by object identity.
  await openChooser({ multipleChoice: true, hideLocation: true, chosen });
  await chooser().getByRole('button', { name: 'Remove Melville' }).click();
  // `pressed: true` proves that Dubai is shown as selected, and the tap removes it. Without
  // Melville and Dubai, and with London added, Gardens and London remain.
  await bar().getByRole('button', { name: 'Dubai', pressed: true }).click();
  await bar().getByText('London').click();
  await add.click();
  await chooser().waitFor({ state: 'detached' });
  deepEqual(await page.evaluate(titles), ['Gardens', 'London']);
});

test('keeps the last detected city at the next start if the location is unavailable', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await becomes('around me');
  await page.context().setGeolocation({ latitude: 51.5, longitude: -0.12 });
  // Plays leaving the app and returning to it, which makes it look for the position again.
  await page.evaluate(`for (const isActive of [false, true]) store.setObject('appState', { isActive })`);
  await page.waitForFunction(`store.getObject('city').nearestCity === 'London'`);

  // Reports failure code 2, position unavailable, and then returns 1 as the watch's id. It takes
  // effect at the reload, so London can only come from what was stored before.
  await page.addInitScript(`navigator.geolocation.watchPosition = (_, failed) => (failed({ code: 2 }), 1)`);
  await page.reload();
  await becomes('London');
});

test('does not ask about the location on each return to the app after the user has denied it', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await becomes('around me');
  await page.evaluate(`navigator.permissions.query = async () => ({ state: 'denied' })`);
  await page.evaluate(`for (const isActive of [false, true]) store.setObject('appState', { isActive })`);
  await page.getByRole('button', { name: 'Search' }).tap();
  await page.locator('search').getByText('Places Near Me').tap();
  await page.getByText('You have not given permission to use your location.').waitFor();
  // The one alert belongs to the search that the user started. A second would mean that returning
  // to the app had asked too.
  equal(await page.locator('ion-alert').count(), 1);
});

test('asks for the location again only at the next start after a one-time permission', async () => {
  const { page } = app;
  const isOver = `navigator.permissions.query = async () => ({ state: 'prompt' });`;
  await page.goto('/tabs?user=ann');
  await becomes('around me');
  // `looks` counts the requests for a position, which all fail with code 1, permission denied. The
  // count also serves as the watch's id.
  await page.evaluate(`${isOver}
    looks = 0;
    navigator.geolocation.watchPosition = (_, failed) => (failed({ code: 1 }), ++looks);
    for (const isActive of [false, true]) store.setObject('appState', { isActive });`);
  await page.getByRole('button', { name: 'Search' }).tap();
  await page.locator('search').getByText('Places Near Me').tap();
  await page.getByText('Your location could not be found!').waitFor();
  // Returning to the app and searching nearby together start one request, so the return alone
  // doesn't bother the user again.
  equal(await page.evaluate('looks'), 1);

  // The permission must be open again from the first moment of the next start, which `evaluate` on
  // the current page couldn't achieve.
  await page.addInitScript(`${isOver}
    phoneAnswers = { 'PushNotifications.checkPermissions': { receive: 'denied' } };`);
  await page.goto('/tabs?device=ios');
  await page.locator('ion-alert').getByRole('button', { name: 'Choose a city' }).tap();
  await bar().getByText('London').tap();
  await becomes('London');
  await page.locator('turn-notifications-on-modal').getByRole('button', { name: 'Maybe Later' }).tap();
});

test('keeps the last city when the user closes the list of cities, and does not ask at the next start', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await becomes('around me');
  await page.addInitScript(`navigator.permissions.query = async () => ({ state: 'prompt' })`);
  await page.reload();
  await page.locator('ion-alert').getByRole('button', { name: 'Choose a city' }).tap();
  await chooser().locator('[slot=header]', { hasText: 'South Africa' }).waitFor();
  await chooser().getByRole('button', { name: 'Close' }).tap();
  await becomes('Cape Town');
  // The city must be stored before the reload, since the next start takes it from there.
  await page.waitForFunction(`${title('lastMainCitySelected')} === 'Cape Town'`);
  await page.reload();
  await becomes('Cape Town');
  equal(await page.locator('ion-alert').count(), 0);
});

test("shows a notice if the phone can't find the user's location for a search nearby", async () => {
  const { page } = app;
  await page.goto('/tabs');
  await becomes('around me');
  await app.chooseCity('London');
  const notice = page.getByText('Your location could not be found!');
  await page.evaluate(`navigator.geolocation.watchPosition = (_, failed) => (failed({ code: 2 }), 1)`);
  await page.getByRole('button', { name: 'Search' }).click();
  await page.locator('search').getByText('Places Near Me').click();
  await notice.waitFor();
  await page.locator('search').getByRole('button', { name: 'Cancel' }).click();
  // Cancelling the search must remove its notice. Otherwise, the next wait could find the old one
  // and prove nothing.
  await notice.waitFor({ state: 'detached' });

  await openChooser({});
  await chooser().getByText('Places Near Me').click();
  await notice.waitFor();
  // The failed lookup must not replace the city that the user chose before.
  equal(await page.evaluate(title('city')), 'London');
});

test('does not ask for a city again if the user opened the list before the location request failed', async () => {
  const { page } = app;
  // Keeps the failure callback instead of calling it, so the test decides when the request fails.
  await page.addInitScript(`navigator.geolocation.watchPosition = (_, failed) => ((noPosition = failed), 1)`);
  await page.goto('/tabs');
  // Two things must be ready: the request must have started, so that it can fail later, and
  // `utils` must exist, because `openChooser` calls it.
  await page.waitForFunction('globalThis.noPosition && globalThis.utils');
  await openChooser({});
  await page.evaluate(`noPosition({ code: 3 })`);
  await chooser().getByRole('button', { name: 'Close' }).click();
  await page.waitForFunction(`store.getKey('geolocation-error') === true`);
});

test('continues an offline first start automatically once the connection returns', async () => {
  const { page } = app;
  const connect = await app.startOffline();
  await page.goto('/tabs/tabs/places');
  await page.getByText('No internet has been detected!').waitFor();
  await page.getByText('No Internet!').waitFor();
  // Nothing is tapped after this, so the places can appear only if the app continues by itself.
  await connect();
  await page.locator('place-card').first().waitFor();
  equal(await chooser().count(), 0);
});

test('says on every tab that the service is down, then offers cities to a user who denied their location', async () => {
  const page = await app.newPhone(refused);
  // The body is HTML and not the JSON that a GraphQL client expects, as when a gateway answers in
  // place of the service.
  await page.route('**/graphql', (route) => route.fulfill({ status: 502, body: '<h1>Bad Gateway</h1>' }));
  await page.goto('/tabs');
  const text = "Our service can't be reached right now. It isn't your fault";
  // `:visible` matters because tabs opened earlier can stay in the page and hold the same message.
  const isDown = (tab: string) => page.locator(`${tab} error-type:visible`, { hasText: text }).waitFor();
  const tabs = { Places: 'places', Trending: 'places-slider', Events: 'events', Discover: 'app-discover' };
  for (const [name, tab] of Object.entries(tabs)) {
    await page.getByRole('tab', { name }).click();
    await isDown(tab);
  }
  // Wait until the events tab is hidden. Otherwise, the test could tap its "Try Again" button instead of that on
  // Discover.
  await page.locator('events').waitFor({ state: 'hidden' });
  await page.unrouteAll();
  await app.tryAgain(bar());
  // A user who has refused the location isn't offered places nearby while choosing a city at the
  // start.
  equal(await chooser().getByText('Places Near Me').count(), 0);
  await chooser().getByRole('button', { name: 'Close' }).click();
  await page.waitForFunction(`store.getKey('geolocation-error') === true`);

  await openChooser({});
  await chooser().getByText('Places Near Me').click();
  await page.getByRole('button', { name: 'Not now' }).click();
  // `exact` makes the match respect capitals. Without it, `Not now` from the question before would
  // match as well.
  await page.getByRole('button', { name: 'Not Now', exact: true }).click();
  await page.getByText('Your location services are off').waitFor();
  // After the user has declined again, the list stops offering places nearby.
  equal(await chooser().getByText('Places Near Me').count(), 0);
});
