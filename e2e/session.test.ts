/*
 * Signs users in and out and checks what remains on the phone, in other tabs and in the backend.
 * The app's state is read from `localStorage` and from the page's `store`, while records and
 * tokens are checked with requests that bypass the app. Many tests open the account with `user=`
 * in the address to sign in, and later without it, so that the session must come from what was
 * stored. Others change the session or the record behind the app's back, and then wait for the app
 * to notice.
 */
import { deepEqual, doesNotMatch, equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

/**
 * Just the fields that the tests use. Without `pushTokens`, `tokensOf` gives undefined rather than
 * an empty list.
 */
interface StoredUser {
  id: string;
  cognitoUsername: string;
  pushTokens?: { token: string }[];
}

/** Lists the user data on the phone, without the session and without lists that are the same for all users. */
const saved = () =>
  app.page.evaluate(() =>
    Object.keys(localStorage)
      .filter((key) => /zelkstorage|login-info|invitedBy/.test(key) && !/list-cities|allCategories/.test(key))
      .map((key) => key.replace('CapacitorStorage.zelkstorage-', ''))
      .sort(),
  );

/**
 * Asks the backend instead of the app's store, so the result is what was really stored. An unknown
 * name gives undefined in spite of the `!`.
 */
async function storedUser(name: string): Promise<StoredUser> {
  const users = await fetch(`${app.backend.address}/test/records/User`);
  return ((await users.json()) as StoredUser[]).find(({ cognitoUsername }) => cognitoUsername === name)!;
}

const tokensOf = async (name: string) => (await storedUser(name)).pushTokens?.map(({ token }) => token);

/**
 * The token is found by the ending of its key, since the rest of the key isn't known here. If
 * nobody is signed in, `find` gives undefined and the call fails.
 */
const accessToken = () =>
  app.page.evaluate(() => Object.entries(localStorage).find(([key]) => key.endsWith('.accessToken'))![1] as string);

/** Changes the push tokens in the user's record, as another phone would. */
async function changePushTokens(name: string, tokens: string[]): Promise<void> {
  // The update needs the record's id, not the user name. It sends the whole list of tokens, so a
  // caller has to include those that should stay.
  const { id } = await storedUser(name);
  const pushTokens = tokens.map((token) => ({ token, device: 'ios', endpointArn: token, parentApp: 'Zelk' }));
  const query = 'mutation UpdateUser($input: UpdateUserInput!) { updateUser(input: $input) { id } }';
  await fetch(`${app.backend.address}/graphql`, {
    method: 'POST',
    headers: { authorization: await accessToken() },
    body: JSON.stringify({ query, variables: { input: { id, pushTokens } } }),
  });
}

async function signOutEverywhere(): Promise<void> {
  // Cognito's GlobalSignOut invalidates the user's tokens on the server. The app isn't told, and
  // notices when a later request is refused.
  const AccessToken = await accessToken();
  await fetch(`${app.backend.address}/idp`, {
    method: 'POST',
    headers: { 'x-amz-target': 'AWSCognitoIdentityProviderService.GlobalSignOut' },
    body: JSON.stringify({ AccessToken }),
  });
}

/**
 * The heading is the name of one demo account, so an address for another user would time out here.
 */
async function openAccount(address = '/tabs/tabs/account'): Promise<void> {
  await app.page.goto(address);
  await app.page.getByRole('heading', { name: 'Ann Maree' }).waitFor();
}

/**
 * The default is read at the time of the call. Tests with a second tab pass that tab instead.
 */
async function signOut(page = app.page): Promise<void> {
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Sign Out' }).click();
}

test('deletes all user data but the city on sign-out, and removes the phone from the user’s record', async () => {
  const { page } = app;
  await page.goto('/tabs?device=ios');
  // The city is chosen as a guest, before the sign-in, and has to outlast the sign-out.
  await app.chooseCity('Johannesburg');
  await openAccount('/tabs/tabs/account?user=ann&device=ios');
  await page.waitForFunction(
    `store.getObject('currentUser').pushTokens.some(({ token }) => token === store.getKey('pushToken'))`,
  );
  const [phone, ...others] = (await tokensOf('ann'))!;
  equal(phone, await page.evaluate(`store.getKey('pushToken')`));
  // The record changes without the app's knowledge. From [phone, a] it becomes [new-phone, phone,
  // a], and the sign-out must leave [new-phone, a]. Writing back the app's older copy, or dropping
  // the first entry, would lose the other phone.
  await changePushTokens('ann', ['new-phone', phone, ...others]);

  await signOut();
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  await page.waitForURL('**/welcome');
  deepEqual(await tokensOf('ann'), ['new-phone', ...others]);
  const endpoints = await storedRecords(app.backend, 'PushEndpoint');
  // The endpoint has to stay as a record, merely switched off.
  equal(endpoints.find(({ id }) => id === phone).enabled, false);
  deepEqual(await saved(), ['object-city', 'object-lastMainCitySelected']);
  doesNotMatch(await page.evaluate('JSON.stringify(localStorage)'), /Cognito/);
});

/** Puts the app in the background, waits until the saved copy of the session contains `text`, and closes the app. */
async function leaveApp(text: string): Promise<void> {
  // The test's tab stays visible, so `hidden` is overridden to make the app believe that it is in
  // the background.
  await app.page.evaluate(`Object.defineProperty(document, 'hidden', { get: () => true })`);
  // An app that is still starting may miss the event, so repeat it until the session is saved.
  await app.page.waitForFunction(`{
    document.dispatchEvent(new Event('visibilitychange'));
    localStorage['CapacitorStorage.session-copy']?.includes('${text}');
  }`);
  // This is a plain file of the same origin: `localStorage` can still be changed from here, but
  // the app isn't running and can't write its session back.
  await app.page.goto('/assets/i18n/en.json');
}

/** Clears the page's storage but not the preferences, as a phone may do when it runs out of space. */
const clearPageStorage = () =>
  app.page.evaluate(() => {
    // `Object.keys` makes its list beforehand, so removing entries doesn't make the loop skip
    // others.
    for (const key of Object.keys(localStorage)) if (!key.startsWith('CapacitorStorage.')) localStorage.removeItem(key);
  });

test('restores the sign-in and unsent text after the phone has cleared the page’s storage', async () => {
  const { page } = app;
  const feedback = () => page.locator('app-feedback-form').getByRole('textbox');
  const openFeedback = () => app.openModal('app-feedback-form', { recommendForm: false }, 'large-overlay-modal');
  await openAccount('/tabs/tabs/account?user=ann&device=ios');
  await openFeedback();
  await feedback().fill('More jazz');
  await leaveApp('More jazz');
  await clearPageStorage();
  // With the backend cut off, a new sign-in is impossible, so the session has to be restored from
  // the saved copy.
  await page.route(`${app.backend.address}/**`, (route) => route.abort());
  await openAccount('/tabs/tabs/account?device=ios');
  await openFeedback();
  equal(await feedback().inputValue(), 'More jazz');

  // After sending, the text is removed from the saved copy, too.
  await page.unrouteAll();
  await page.locator('app-feedback-form').getByRole('button', { name: 'Send' }).click();
  await page.waitForFunction(`!Object.keys(localStorage).some((key) => key.startsWith('unsent'))`);
  await page.waitForFunction(`!localStorage['CapacitorStorage.session-copy'].includes('More jazz')`);
});

test('doesn’t sign the user in again if the phone ended the app during a sign-out', async () => {
  const { page } = app;
  await openAccount('/tabs/tabs/account?user=ann&device=ios');
  await leaveApp('Cognito');
  await clearPageStorage();
  // A sign-out removes the id before the session, so a session without an id is what remains if it
  // is cut short. The copy must not be restored then.
  await page.evaluate(`localStorage.removeItem('CapacitorStorage.zelkstorage-object-userId')`);
  await page.goto('/tabs/tabs/account?device=ios');
  // `store` may not exist yet. Undefined isn't `false`, so this waits until the app has decided
  // that nobody is signed in.
  await page.waitForFunction(`globalThis.store?.getKey('authenticated') === false`);
  doesNotMatch(await page.evaluate('JSON.stringify(localStorage)'), /Cognito/);
});

test('revokes the session on sign-out, and replaces the user’s position by the nearest city', async () => {
  const { page } = app;
  await page.context().setGeolocation({ latitude: -33.9876, longitude: 18.4321 });
  await openAccount('/tabs/tabs/account?user=ann');
  await page.waitForFunction(`store.getObject('city')?.title === 'around me'`);
  // Asks the backend itself for new tokens. This tells whether the refresh token still works,
  // whatever the app has deleted from the phone.
  const renew = async (RefreshToken: unknown) => {
    const headers = { 'x-amz-target': 'AWSCognitoIdentityProviderService.GetTokensFromRefreshToken' };
    const body = JSON.stringify({ RefreshToken });
    return (await fetch(`${app.backend.address}/idp`, { method: 'POST', headers, body })).ok;
  };
  const token = await page.evaluate(`Object.entries(localStorage).find(([key]) => key.endsWith('.refreshToken'))[1]`);
  // Shows that the token works at first. Otherwise, the refusal after the sign-out would prove
  // nothing.
  equal(await renew(token), true);

  await signOut();
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  equal(await renew(token), false);
  const phone = await page.evaluate(() => JSON.stringify(localStorage));
  match(phone, /zelkstorage-object-city.*Cape Town/);
  // The latitude has distinctive digits, so finding them anywhere in the storage would mean that
  // the position was kept.
  doesNotMatch(phone, /33\.9876/);
});

test('keeps the user signed in while offline, even if the session has to be renewed', async () => {
  const { page } = app;
  await openAccount('/tabs/tabs/account?user=ann');
  // Simulates a start two hours later, when the access token has expired.
  await page.evaluate(() => {
    const drift = Object.keys(localStorage).find((key) => key.endsWith('.clockDrift'))!;
    // The drift is given in milliseconds: 2 × 3600 × 1000 = 7,200,000, which is two hours.
    localStorage.setItem(drift, String(2 * 3600 * 1000));
  });
  await page.route(`${app.backend.address}/**`, (route) => route.abort());
  await openAccount();
  // A wrong sign-out could come a little after the page is shown. There is no event for something
  // that doesn't happen, so wait for a second and look again.
  await page.waitForTimeout(1000);
  await page.getByRole('heading', { name: 'Ann Maree' }).waitFor();

  await page.unrouteAll();
  // Setting the value to true first makes the second call a change, whatever it was before, so the
  // app sees a reconnection and renews the session.
  await page.evaluate(`store.setKey('isOffline', true), store.setKey('isOffline', false)`);
  await page.waitForFunction(`store.getObject('currentUser').lastLoggedIn`);
});

test('signs the user out and deletes their data if the session was ended elsewhere', async () => {
  const { page } = app;
  await openAccount('/tabs/tabs/account?user=ann');
  // The city is among the data compared after the sign-out, so it must be there before the session
  // ends.
  await page.waitForFunction(`store.getObject('city')`);
  await signOutEverywhere();
  // The backend refuses several requests at the same time.
  await page.evaluate(`for (const name of ['a', 'b', 'c']) void utils.checkIfInstagramHandleUnavailable(name)`);
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  deepEqual(await saved(), ['object-city', 'object-lastMainCitySelected']);

  // If the user continues as a guest, a later sign-in must not open this page again.
  await page.waitForFunction(`localStorage['CapacitorStorage.kept-link']`);
  await page.getByRole('link', { name: 'Look around' }).click();
  await page.waitForFunction(`!localStorage['CapacitorStorage.kept-link']`);
});

test('says that the user was signed out, and returns to the chat and its unsent message after signing in', async () => {
  const { page } = app;
  await page.goto('/chat?user=ann');
  await page.locator('chat-box').first().click();
  await page.locator('messenger').getByRole('textbox').waitFor();
  const conversation = new URL(page.url()).pathname;
  // The message must still be unsent when the session ends, so it is sent without a connection and
  // waits on the phone.
  await page.route('**/graphql', (route) => route.abort());
  await page.locator('messenger').getByRole('textbox').fill('Is the table still free?');
  await page.locator('messenger').getByRole('button', { name: 'Send' }).click();
  await page.waitForFunction(`localStorage['CapacitorStorage.zelk-unsent-messages']`);
  await signOutEverywhere();
  // Requests have to get through again before the page loads, since it is the backend's refusal
  // that tells the app about the ended session.
  await page.unroute('**/graphql');
  await page.goto(conversation);

  await page.getByText('You have been signed out. Please sign in again.').waitFor();
  await app.signInByPhone(ann.phone);
  // The final `*` allows for a query after the path.
  await page.waitForURL(`**${conversation}*`);
  const sent = page.locator('chat-bubble', { hasText: 'Is the table still free?' });
  await sent.waitFor();
  await page.waitForFunction(`!localStorage['CapacitorStorage.zelk-unsent-messages']`);
});

test('signs the user out in all tabs of the browser', async () => {
  const { page } = app;
  await openAccount('/tabs/tabs/account?user=ann');
  // Pages of one context share `localStorage`, as the tabs of one browser do.
  const other = await page.context().newPage();
  await other.goto('/tabs/tabs/account');
  await signOut(other);
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  // The user signed out on purpose: there is no notice, and the next sign-in doesn't open this page again.
  equal(await page.getByText('You have been signed out').count(), 0);
  equal(await page.evaluate(`localStorage['CapacitorStorage.kept-link']`), undefined);
});

/**
 * Acts like a browser that keeps the page for its back button: until `restore` is called, the page doesn't notice what
 * happens in other tabs.
 */
async function keepForBackButton(page: Page): Promise<() => Promise<void>> {
  await page.evaluate(`isKept = true`);
  return async () => {
    await page.evaluate(`isKept = false, document.dispatchEvent(new Event('visibilitychange'))`);
  };
}

test('shows a restored page to the user who has signed in meanwhile, and keeps what they have saved', async () => {
  const { page } = app;
  // An init script runs before the page's own scripts, so this listener is the first to get
  // `storage` events and can keep them from the app's. It is added to this page alone, and the
  // other tab works as usual.
  await page.addInitScript(`{
    globalThis.isKept = false;
    addEventListener('storage', (event) => isKept && event.stopImmediatePropagation());
  }`);
  await openAccount('/tabs/tabs/account?user=ann');
  // Removes `user=ann` from the address, since the reload at the end would otherwise sign that
  // user in again.
  await page.evaluate(`history.replaceState(history.state, '', '/tabs/tabs/account')`);
  const restore = await keepForBackButton(page);
  const other = await page.context().newPage();
  await other.goto('/tabs/tabs/account');
  await signOut(other);
  await other.getByRole('link', { name: 'Look around' }).waitFor();
  await other.goto('/tabs/tabs/account?user=noa');
  await other.waitForFunction(`localStorage['CapacitorStorage.zelkstorage-object-userId']`);
  // Stands for something that the second user has saved. The first page must not delete it when it
  // discards the state of the previous user.
  await other.evaluate(`store.setList('userTickets', { items: [{ id: 'of-noa' }], nextToken: null }, true)`);

  // The wait for `load` starts before the page is restored, since the event could otherwise pass
  // unnoticed.
  await Promise.all([page.waitForEvent('load'), restore()]);
  await page.waitForFunction(`store.getObject('currentUser')?.cognitoUsername === 'noa'`);
  match(await page.evaluate(`localStorage['CapacitorStorage.zelkstorage-list-userTickets']`), /of-noa/);
});

test('signs a guest in who has signed in in another tab, and keeps the page', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/bookings');
  await page.getByRole('button', { name: 'Sign up / Login' }).waitFor();
  // A global variable is lost on a reload, so finding it at the end shows that the page was kept.
  await page.evaluate('globalThis.isSamePage = true');
  const other = await page.context().newPage();
  await other.goto('/tabs/tabs/account?user=ann');
  await other.getByRole('heading', { name: 'Ann Maree' }).waitFor();

  await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  await page.locator('my-bookings ion-item').first().waitFor();
  equal(await page.evaluate('isSamePage'), true);
});

test('reloads the page of a sign-out if the browser restores it', async () => {
  const { page } = app;
  await openAccount('/tabs/tabs/account?user=ann');
  // Keep the app on the page after the sign-out.
  await page.evaluate(`navigation.addEventListener('navigate', (event) => {
    if (!event.destination.url.endsWith('/welcome/')) return;
    event.preventDefault();
    globalThis.hasLeft = true;
  })`);
  await signOut();
  await page.waitForFunction('globalThis.hasLeft');
  // Browsers send `pageshow` with `persisted` set when they bring a page back from the
  // back/forward cache.
  const restore = `dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }))`;
  await Promise.all([page.waitForEvent('load'), page.evaluate(restore)]);
  await page.getByRole('heading', { name: 'Settings' }).first().waitFor();
  equal(await page.getByRole('button', { name: 'Sign Out' }).count(), 0);
});

test('deletes the user’s data before their id and their session, since the phone may end the app at any time', async () => {
  const { page } = app;
  await openAccount('/tabs/tabs/account?user=ann');
  // Notes the removals in `sessionStorage`, which outlasts the change to the welcome page. A key
  // counts only while it exists, so removing it again adds nothing.
  await page.evaluate(`{
    store.setList('userTickets', { items: [{ id: 'of-ann' }], nextToken: null }, true);
    const { removeItem } = Storage.prototype;
    Storage.prototype.removeItem = function (key) {
      const name = /userTickets|userId|refreshToken/.exec(key)?.[0];
      if (name && key in localStorage) sessionStorage['removed'] = [sessionStorage['removed'], name].join(' ');
      removeItem.call(this, key);
    };
  }`);
  await signOut();
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  // The space at the start comes from the first `join`, when nothing is noted yet: [undefined,
  // 'userTickets'] becomes ' userTickets'.
  equal(await page.evaluate(`sessionStorage['removed']`), ' userTickets userId refreshToken');
});

test('shows nothing of the last user to another one who signs in', async () => {
  const { page } = app;
  await openAccount('/tabs/tabs/account?user=ann');
  await page.evaluate(`store.setList('userTickets', { items: [{ id: 'of-ann' }], nextToken: null }, true)`);
  // The second user signs in without a sign-out of the first, so the change of user itself has to
  // delete the old data.
  await page.goto('/tabs/tabs/account?user=cleo');
  await page.waitForURL('**/create-user/notifications');
  equal(
    (await saved()).some((key) => /user/i.test(key)),
    false,
  );
});

test('offers a sign-out if the user record fails to load, and keeps the chosen city', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await app.chooseCity('Johannesburg');
  // The sign-in succeeds but the user's record doesn't arrive. Without a sign-out button, the user
  // would be stuck in this state.
  await app.troubleNext('getUser', { answer: 'error' });
  await app.signInByPhone('+27 82 111 0001');
  // The double click checks that a second tap doesn't disturb the sign-out, which ends with a
  // reload.
  await Promise.all([page.waitForEvent('load'), page.getByRole('button', { name: 'Sign Out' }).dblclick()]);
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  deepEqual(await saved(), ['object-city', 'object-lastMainCitySelected']);
});

// Each entry pairs the end of a test's title with a script for the page. In the first, reading
// either storage already throws. In the second, writing to `localStorage` does, while
// `sessionStorage` keeps working.
for (const [browser, storage] of Object.entries({
  'refuses storage': `for (const name of ['localStorage', 'sessionStorage'])
    Object.defineProperty(window, name, { get() { throw new DOMException('Denied', 'SecurityError'); } })`,
  'has no storage left': `{
    const { setItem } = Storage.prototype;
    Storage.prototype.setItem = function (...entry) {
      if (this === localStorage) throw new DOMException('Full', 'QuotaExceededError');
      setItem.apply(this, entry);
    };
  }`,
})) {
  test(`keeps the user signed in until the page is closed, in a browser that ${browser}`, async () => {
    const { page } = app;
    await page.addInitScript(storage);
    await app.signInByPhone(ann.phone);
    // Moves on with taps rather than `goto`: the session may exist in the page's memory alone, and
    // a new load would lose it.
    await page.getByRole('tab', { name: 'Profile' }).click();
    await page.getByRole('heading', { name: 'Ann Maree' }).waitFor();
    await signOut();
    await page.getByRole('link', { name: 'Look around' }).click();
    await page.getByRole('tab', { name: 'Profile' }).waitFor();
  });
}
