import { deepEqual, doesNotMatch, equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

interface StoredUser {
  id: string;
  cognitoUsername: string;
  pushTokens?: { token: string }[];
}

/** What the phone keeps of its user, but for the sign-in itself. The rest is everybody's. */
const saved = () =>
  app.page.evaluate(() =>
    Object.keys(localStorage)
      .filter((key) => /zelkstorage|login-info|invitedBy/.test(key) && !/list-cities|allCategories/.test(key))
      .map((key) => key.replace('CapacitorStorage.zelkstorage-', ''))
      .sort(),
  );

async function storedUser(name: string): Promise<StoredUser> {
  const users = await fetch(`${app.backend.address}/test/records/User`);
  return ((await users.json()) as StoredUser[]).find(({ cognitoUsername }) => cognitoUsername === name)!;
}

const tokensOf = async (name: string) => (await storedUser(name)).pushTokens?.map(({ token }) => token);

const accessToken = () =>
  app.page.evaluate(() => Object.entries(localStorage).find(([key]) => key.endsWith('.accessToken'))![1] as string);

/** Changes the record as the user's other phones do. */
async function changePushTokens(name: string, tokens: string[]): Promise<void> {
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
  const AccessToken = await accessToken();
  await fetch(`${app.backend.address}/idp`, {
    method: 'POST',
    headers: { 'x-amz-target': 'AWSCognitoIdentityProviderService.GlobalSignOut' },
    body: JSON.stringify({ AccessToken }),
  });
}

async function openAccount(address = '/tabs/tabs/account'): Promise<void> {
  await app.page.goto(address);
  await app.page.getByRole('heading', { name: 'Ann Maree' }).waitFor();
}

async function signOut(page = app.page): Promise<void> {
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Sign Out' }).click();
}

test('a sign-out leaves the city and nothing else on the phone, and takes the phone out of the record', async () => {
  const { page } = app;
  await page.goto('/tabs?device=ios');
  await app.chooseCity('Johannesburg');
  await openAccount('/tabs/tabs/account?user=ann&device=ios');
  await page.waitForFunction(
    `store.getObject('currentUser').pushTokens.some(({ token }) => token === store.getKey('pushToken'))`,
  );
  const [phone, ...others] = (await tokensOf('ann'))!;
  equal(phone, await page.evaluate(`store.getKey('pushToken')`));
  await changePushTokens('ann', ['new-phone', phone, ...others]);

  await signOut();
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  await page.waitForURL('**/welcome');
  deepEqual(await tokensOf('ann'), ['new-phone', ...others]);
  const endpoints = await storedRecords(app.backend, 'PushEndpoint');
  equal(endpoints.find(({ id }) => id === phone).enabled, false);
  deepEqual(await saved(), ['object-city', 'object-lastMainCitySelected']);
  doesNotMatch(await page.evaluate('JSON.stringify(localStorage)'), /Cognito/);
});

/** Leaves the app until the phone has a copy that holds the text: a slow one hears of it late. */
async function leaveApp(text: string): Promise<void> {
  await app.page.evaluate(`Object.defineProperty(document, 'hidden', { get: () => true })`);
  await app.page.waitForFunction(`{
    document.dispatchEvent(new Event('visibilitychange'));
    localStorage['CapacitorStorage.session-copy']?.includes('${text}');
  }`);
  await app.page.goto('/assets/i18n/en.json');
}

/** As phones do that run out of room: the preferences stay. */
const clearPageStorage = () =>
  app.page.evaluate(() => {
    for (const key of Object.keys(localStorage)) if (!key.startsWith('CapacitorStorage.')) localStorage.removeItem(key);
  });

test('who comes back to a phone that has cleared what pages keep is signed in, and finds what they had typed', async () => {
  const { page } = app;
  const feedback = () => page.locator('app-feedback-form').getByRole('textbox');
  const openFeedback = () => app.openModal('app-feedback-form', { recommendForm: false }, 'large-overlay-modal');
  await openAccount('/tabs/tabs/account?user=ann&device=ios');
  await openFeedback();
  await feedback().fill('More jazz');
  await leaveApp('More jazz');
  await clearPageStorage();
  await page.route(`${app.backend.address}/**`, (route) => route.abort());
  await openAccount('/tabs/tabs/account?device=ios');
  await openFeedback();
  equal(await feedback().inputValue(), 'More jazz');

  // What has been sent since the app was left doesn't come back.
  await page.unrouteAll();
  await page.locator('app-feedback-form').getByRole('button', { name: 'Send' }).click();
  await page.waitForFunction(`!Object.keys(localStorage).some((key) => key.startsWith('unsent'))`);
  await page.waitForFunction(`!localStorage['CapacitorStorage.session-copy'].includes('More jazz')`);
});

test('a phone that ends the app in the middle of a sign-out signs nobody in again', async () => {
  const { page } = app;
  await openAccount('/tabs/tabs/account?user=ann&device=ios');
  await leaveApp('Cognito');
  await clearPageStorage();
  await page.evaluate(`localStorage.removeItem('CapacitorStorage.zelkstorage-object-userId')`);
  await page.goto('/tabs/tabs/account?device=ios');
  await page.waitForFunction(`globalThis.store?.getKey('authenticated') === false`);
  doesNotMatch(await page.evaluate('JSON.stringify(localStorage)'), /Cognito/);
});

test('after a sign-out nobody can renew the session, and a city stands where the user was', async () => {
  const { page } = app;
  await page.context().setGeolocation({ latitude: -33.9876, longitude: 18.4321 });
  await openAccount('/tabs/tabs/account?user=ann');
  await page.waitForFunction(`store.getObject('city')?.title === 'around me'`);
  const renew = async (RefreshToken: unknown) => {
    const headers = { 'x-amz-target': 'AWSCognitoIdentityProviderService.GetTokensFromRefreshToken' };
    const body = JSON.stringify({ RefreshToken });
    return (await fetch(`${app.backend.address}/idp`, { method: 'POST', headers, body })).ok;
  };
  const token = await page.evaluate(`Object.entries(localStorage).find(([key]) => key.endsWith('.refreshToken'))[1]`);
  equal(await renew(token), true);

  await signOut();
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  equal(await renew(token), false);
  const phone = await page.evaluate(() => JSON.stringify(localStorage));
  match(phone, /zelkstorage-object-city.*Cape Town/);
  doesNotMatch(phone, /33\.9876/);
});

test('without a connection a user stays signed in, also when the session has to be renewed', async () => {
  const { page } = app;
  await openAccount('/tabs/tabs/account?user=ann');
  // Two hours go by.
  await page.evaluate(() => {
    const drift = Object.keys(localStorage).find((key) => key.endsWith('.clockDrift'))!;
    localStorage.setItem(drift, String(2 * 3600 * 1000));
  });
  await page.route(`${app.backend.address}/**`, (route) => route.abort());
  await openAccount();
  await page.waitForTimeout(1000);
  await page.getByRole('heading', { name: 'Ann Maree' }).waitFor();

  await page.unrouteAll();
  await page.evaluate(`store.setKey('isOffline', true), store.setKey('isOffline', false)`);
  await page.waitForFunction(`store.getObject('currentUser').lastLoggedIn`);
});

test('a session that has ended elsewhere ends here, too, and leaves nothing to the next user', async () => {
  const { page } = app;
  await openAccount('/tabs/tabs/account?user=ann');
  await page.waitForFunction(`store.getObject('city')`);
  await signOutEverywhere();
  // More than one request is refused.
  await page.evaluate(`for (const name of ['a', 'b', 'c']) void utils.checkIfInstagramHandleUnavailable(name)`);
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  deepEqual(await saved(), ['object-city', 'object-lastMainCitySelected']);

  // Who goes on as a guest isn't led back whenever they sign in later.
  await page.waitForFunction(`localStorage['CapacitorStorage.kept-link']`);
  await page.getByRole('link', { name: 'Look around' }).click();
  await page.waitForFunction(`!localStorage['CapacitorStorage.kept-link']`);
});

test('whoever is put out is told so, and after signing in comes back with the message that was on its way', async () => {
  const { page } = app;
  await page.goto('/chat?user=ann');
  await page.locator('chat-box').first().click();
  await page.locator('messenger').getByRole('textbox').waitFor();
  const conversation = new URL(page.url()).pathname;
  await page.route('**/graphql', (route) => route.abort());
  await page.locator('messenger').getByRole('textbox').fill('Is the table still free?');
  await page.locator('messenger').getByRole('button', { name: 'Send' }).click();
  await page.waitForFunction(`localStorage['CapacitorStorage.zelk-unsent-messages']`);
  await signOutEverywhere();
  await page.unroute('**/graphql');
  await page.goto(conversation);

  await page.getByText('You have been signed out. Please sign in again.').waitFor();
  await app.signInByPhone(ann.phone);
  await page.waitForURL(`**${conversation}*`);
  const sent = page.locator('chat-bubble', { hasText: 'Is the table still free?' });
  await sent.waitFor();
  await page.waitForFunction(`!localStorage['CapacitorStorage.zelk-unsent-messages']`);
});

test('a sign-out in one tab of the browser holds for the others', async () => {
  const { page } = app;
  await openAccount('/tabs/tabs/account?user=ann');
  const other = await page.context().newPage();
  await other.goto('/tabs/tabs/account');
  await signOut(other);
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  // Nobody has been put out, and the next user doesn't begin at the last one's page.
  equal(await page.getByText('You have been signed out').count(), 0);
  equal(await page.evaluate(`localStorage['CapacitorStorage.kept-link']`), undefined);
});

test('another user who signs in on the phone finds nothing of the last one', async () => {
  const { page } = app;
  await openAccount('/tabs/tabs/account?user=ann');
  await page.evaluate(`store.setList('userTickets', { items: [{ id: 'of-ann' }], nextToken: null }, true)`);
  await page.goto('/tabs/tabs/account?user=cleo');
  await page.waitForURL('**/create-user/notifications');
  equal(
    (await saved()).some((key) => /user/i.test(key)),
    false,
  );
});

test("whoever can't be let in, since the record can't be read, may sign out and finds the chosen city again", async () => {
  const { page } = app;
  await page.goto('/tabs');
  await app.chooseCity('Johannesburg');
  await app.troubleNext('getUser', { answer: 'error' });
  await app.signInByPhone('+27 82 111 0001');
  await Promise.all([page.waitForEvent('load'), page.getByRole('button', { name: 'Sign Out' }).dblclick()]);
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  deepEqual(await saved(), ['object-city', 'object-lastMainCitySelected']);
});

for (const [browser, storage] of Object.entries({
  'refuses storage': `for (const name of ['localStorage', 'sessionStorage'])
    Object.defineProperty(window, name, { get() { throw new DOMException('Denied', 'SecurityError'); } })`,
  'has no room left': `{
    const { setItem } = Storage.prototype;
    Storage.prototype.setItem = function (...entry) {
      if (this === localStorage) throw new DOMException('Full', 'QuotaExceededError');
      setItem.apply(this, entry);
    };
  }`,
})) {
  test(`in a browser that ${browser} one is signed in as long as the page lasts`, async () => {
    const { page } = app;
    await page.addInitScript(storage);
    await app.signInByPhone(ann.phone);
    await page.getByRole('tab', { name: 'Profile' }).click();
    await page.getByRole('heading', { name: 'Ann Maree' }).waitFor();
    await signOut();
    await page.getByRole('link', { name: 'Look around' }).click();
    await page.getByRole('tab', { name: 'Profile' }).waitFor();
  });
}
