/*
 * Drives the account settings page in a browser and checks that its switches agree with the user's
 * record, the phone's permissions and the backend. A test opens the page as some user, clicks a
 * switch, and then waits: `stands` looks at the display, `becomes` at the record in the app's
 * `store`, and `pushesCome` at the backend's endpoints. These waits also set the pace, since a
 * click returns long before its effects have arrived. The phone's answers come from the page
 * global `phoneAnswers`, which `leaveFor` can swap while the app believes it is hidden. These
 * helpers act on `app.page`, so a second phone needs locators of its own.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const settings = '/tabs/tabs/account/settings-list';
const aSwitch = (name: string) => app.page.getByRole('switch', { name });
/** Waits until a switch is enabled and in the expected position. */
const stands = (name: string, isOn: boolean) =>
  app.page
    .locator('ion-toggle:not(.toggle-disabled)')
    .and(app.page.getByRole('switch', { name, checked: isOn }))
    .waitFor();
/** Waits until the user's record has the value: the switch moves before the record changes. */
const becomes = (flag: string, value: boolean | null) =>
  app.page.waitForFunction(`store.getObject('currentUser').${flag} === ${value}`);
/**
 * A key that was never written reads as `undefined`; turning it into null lets a test compare
 * strictly with null.
 */
const saved = (key: string) => app.page.evaluate(`localStorage['CapacitorStorage.zelkstorage-key-key-${key}'] ?? null`);

/** Waits until the backend has turned pushes to this phone on or off. */
async function pushesCome(isOn: boolean): Promise<void> {
  // Finds the entry of this phone by comparing with the token in `sessionStorage`, as the user may
  // have several phones. While there is no entry, or it has no `endpointArn` yet, the expression
  // is undefined and the wait goes on.
  const found = await app.page.waitForFunction(
    `store.getObject('currentUser').pushTokens.find(({ token }) => token === sessionStorage['push-token'])?.endpointArn`,
  );
  const endpoint = await found.jsonValue();
  // Ends in one of two ways: it returns on a match, or the 100th try fails the assertion, after at
  // least 99 pauses of 100 ms, so about 10 seconds. An endpoint that isn't listed gives undefined,
  // which equals neither true nor false and is therefore polled again.
  for (let tries = 1; ; tries++) {
    const answer = await fetch(`${app.backend.address}/test/records/PushEndpoint`);
    const endpoints = (await answer.json()) as { id: string; enabled: boolean }[];
    const isEnabled = endpoints.find(({ id }) => id === endpoint)?.enabled;
    if (isEnabled === isOn) return;
    if (tries === 100) equal(isEnabled, isOn);
    await app.page.waitForTimeout(100);
  }
}

/** Leaves the app for the phone's settings, runs `change` there, and returns to the app. */
async function leaveFor(change: string): Promise<void> {
  // The own property hides the browser's read-only `document.hidden`. It must be configurable,
  // because it is defined again with the other value on return, which would otherwise throw.
  const turn = (hidden: boolean) => `
    Object.defineProperty(document, 'hidden', { value: ${hidden}, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));`;
  // Repeats the event `visibilitychange`, since an app that is still starting may miss it.
  await app.page.waitForFunction(`(() => { ${turn(true)} return store.getObject('appState')?.isActive === false; })()`);
  // Runs `change` before the event that announces the return, so that whatever the app checks on
  // coming back already finds the new state. An empty `change` leaves just an empty statement.
  await app.page.evaluate(`{ ${change}; ${turn(false)} }`);
}

test('keeps switches off that were turned off in quick succession, after a restart and offline', async () => {
  const { page } = app;
  await page.goto(`${settings}?user=ann`);
  await stands('Reward Points', true);
  // The saves are let through only after the third click, so all three changes are made while none
  // has been answered. An answer to the first save must not move the later switches back.
  const release = await app.holdBack('UpdateUser');
  for (const name of ['Allow Notifications', 'Reward Points', 'Reward Claimed']) await aSwitch(name).click();
  release();
  for (const name of ['Allow Notifications', 'Reward Points', 'Reward Claimed']) await stands(name, false);

  // Also checks two switches that nobody touched; otherwise a restart that turned everything off
  // would pass.
  const isAsLeft = async () => {
    for (const name of ['Allow Notifications', 'Reward Points', 'Reward Claimed']) await stands(name, false);
    for (const name of ['Allow Location', 'New Loyalty Card']) await stands(name, true);
  };
  // Loads the page afresh without `?user=ann`, so the user and the settings have to come from what
  // the first visit left behind.
  await page.goto(settings);
  await isAsLeft();
  await app.startOffline();
  await page.goto(settings);
  await isAsLeft();
});

test('turns a switch back if saving fails, and saves it on the next try', async () => {
  const { page } = app;
  await page.goto(`${settings}?user=ann`);
  await stands('Allow Location', true);
  // Fails just the requests that mention this setting. The others, and those without a body, fall
  // through to the handlers registered earlier.
  await page.route('**/graphql', (route) =>
    route.request().postData()?.includes('"allowLocation"') ? route.abort() : route.fallback(),
  );
  await aSwitch('Allow Location').click();
  await page.getByText('Something went wrong saving your new settings').waitFor();
  await stands('Allow Location', true);

  await page.unrouteAll();
  await aSwitch('Allow Location').click();
  await becomes('allowLocation', false);
  await stands('Allow Location', false);
});

test('keeps an e-mail setting that was changed on another phone when the user changes a different one', async () => {
  await app.page.goto(`${settings}?user=mila`);
  await stands('Reward Points', true);
  const record = async () =>
    (await storedRecords(app.backend, 'User')).find(({ cognitoUsername }) => cognitoUsername === 'mila');
  const mila = await record();
  // Plays the other phone: writes straight to the backend, past the open page, which still shows
  // the old value.
  const body = JSON.stringify({ ...mila, emailSettings: { ...mila.emailSettings, transactions: false } });
  await fetch(`${app.backend.address}/test/records/User`, { method: 'POST', body });

  // Starts listening before the click, since a quick answer could otherwise arrive unnoticed.
  const isSaved = app.answerTo('updateUser');
  await aSwitch('Reward Claimed').click();
  await isSaved;
  // Reward Points was on and is never clicked here, so it can go off only by taking over the value
  // from the backend.
  for (const name of ['Reward Claimed', 'Reward Points']) await stands(name, false);
  const { transactions, offers, loyaltyCard } = (await record()).emailSettings;
  deepEqual({ transactions, offers, loyaltyCard }, { transactions: false, offers: false, loyaltyCard: true });
});

test('doesn’t locate a user who has turned the location off, unless they ask for places nearby', async () => {
  const { page } = app;
  // Runs anew in every document before the app's scripts, so `looks` restarts at 0 with each load.
  // The `bind` is needed because the browser's method throws if it is called without its
  // `geolocation` object.
  await page.addInitScript(`{
    globalThis.looks = 0;
    const { geolocation } = navigator;
    const watch = geolocation.watchPosition.bind(geolocation);
    geolocation.watchPosition = (...args) => (looks++, watch(...args));
  }`);
  const cityIs = (title: string) => page.waitForFunction(`globalThis.store?.getObject('city')?.title === '${title}'`);
  await page.goto('/tabs?user=mila');
  await cityIs('around me');
  await page.goto(settings);
  await stands('Allow Location', true);
  await aSwitch('Allow Location').click();
  await becomes('allowLocation', false);

  // The map opens at the user's last known position, without locating them again.
  await page.waitForFunction(`store.getObject('appState')`);
  // The app may have located the user before the switch went off, so the count is compared with
  // this starting value and not with 0.
  const looks = await page.evaluate('looks');
  await page.getByRole('tab', { name: 'Places' }).click();
  await page.getByRole('button', { name: 'Map View' }).click();
  // Waits for a card on the map first; comparing earlier could miss a look that happens while the
  // map opens.
  await page.locator('map-cards button').first().waitFor();
  equal(await page.evaluate('looks'), looks);

  await page.goto('/tabs');
  await cityIs('Cape Town');
  // Zero is right here, as the load of `/tabs` has reset the counter and the location was off from
  // the start.
  equal(await page.evaluate('looks'), 0);
  await app.openModal('locations-list');
  await page.locator('locations-list').getByText('Places Near Me').click();
  await cityIs('around me');
});

test('turns the notifications switch off if the phone refuses them, and on when it allows them again', async () => {
  const { page } = app;
  await page.goto(`${settings}?user=noa&device=ios`);
  await page.waitForFunction(`globalThis.store?.getObject('currentUser')?.pushTokens?.length`);
  await stands('Allow Notifications', true); // a switch that was never changed follows the phone's permission
  // Off comes first because the switch starts on. The loop thus ends with on, the state from which
  // the permission is withdrawn below.
  for (const isOn of [false, true]) {
    await aSwitch('Allow Notifications').click();
    await becomes('allowNotifications', isOn);
    await stands('Allow Notifications', isOn);
    await pushesCome(isOn);
  }

  await leaveFor(`phoneAnswers = { 'PushNotifications.checkPermissions': { receive: 'denied' } }`);
  await stands('Allow Notifications', false);
  // The record returns to null, not false: null stands for no choice by the user, so the switch
  // can follow the permission back on later without a click.
  await becomes('allowNotifications', null);

  await aSwitch('Allow Notifications').click();
  await page.getByRole('button', { name: 'Maybe Later' }).click();
  await stands('Allow Notifications', false);
  equal(await page.locator('ion-alert').count(), 0);
  await leaveFor(`phoneAnswers = {}`);
  await stands('Allow Notifications', true);
  await pushesCome(true);
});

test('asks nothing if the user has turned notifications off, and sends them once they are on again', async () => {
  const { page } = app;
  // Keeps the registration of the push token waiting until the user has turned notifications off.
  // Registering late must not turn the pushes on again.
  const register = await app.holdBack('updatePushToken');
  await page.goto(`${settings}?user=noa&device=ios`);
  await stands('Allow Notifications', true);
  await aSwitch('Allow Notifications').click();
  await becomes('allowNotifications', false);
  register();
  await pushesCome(false);

  // A value set with `evaluate` would be lost with the next document, and the refusal has to be in
  // place before the app starts.
  await page.addInitScript(`phoneAnswers = { 'PushNotifications.checkPermissions': { receive: 'denied' } }`);
  await page.goto(`${settings}?device=ios`);
  await stands('Allow Notifications', false);
  const question = page.locator('turn-notifications-on-modal');
  equal(await question.count(), 0);
  await aSwitch('Allow Notifications').click();
  await question.getByRole('button', { name: 'Maybe Later' }).click();
  // The click withdraws the user's own "off" although the phone still refuses. That is why
  // allowing it on the phone is enough to turn the switch on below.
  await becomes('allowNotifications', null);
  await leaveFor(`phoneAnswers = {}`);
  await stands('Allow Notifications', true);
  await pushesCome(true);
});

test('applies the notifications switch to all phones of the user, even if the response is lost', async () => {
  const first = app.page;
  await first.goto(`${settings}?user=noa&device=ios`);
  await stands('Allow Notifications', true);
  await pushesCome(true);
  const second = await app.secondPhone();
  await second.goto(`${settings}?user=noa&device=android`);
  // Returns the locator instead of waiting, because the test also clicks it.
  const isOn = (value: boolean) =>
    second
      .locator('ion-toggle:not(.toggle-disabled)')
      .and(second.getByRole('switch', { name: 'Allow Notifications', checked: value }));
  await isOn(true).waitFor();

  await second.waitForFunction(
    `store.getObject('currentUser').pushTokens?.[0]?.token === sessionStorage['push-token']`,
  );
  // Affects the next `updateUser`, so it is set up right before the click. The switch must still
  // end up off, without an error toast.
  await app.troubleNext('updateUser', { answer: 'lost' });
  await isOn(true).click();
  await isOn(false).waitFor();
  equal(await second.locator('ion-toast').count(), 0);
  // Changes nothing on the first phone; hiding and showing the app is enough for it to pick up
  // what the second phone saved.
  await leaveFor('');
  await stands('Allow Notifications', false);
  await pushesCome(false);

  await aSwitch('Allow Notifications').click();
  await stands('Allow Notifications', true);
  await pushesCome(true);
  await second.reload();
  await isOn(true).waitFor();
});

test('turns the calendar switch on only if the phone allows it, and adds no events while it is off', async () => {
  const { page } = app;
  await page.goto(`${settings}?user=noa&device=android`);
  await stands('Allow Calendar', false);
  // The phone's answer is a promise that the test settles through `answerPhone`, which lets it
  // look at the app while the question is still open.
  await page.evaluate(`phoneAnswers = {
    'CapacitorCalendar.requestFullCalendarAccess': new Promise((answer) => (globalThis.answerPhone = answer)),
  }`);
  await aSwitch('Allow Calendar').click();
  await page.waitForFunction(`phoneCalls.some(({ name }) => name === 'CapacitorCalendar.requestFullCalendarAccess')`);
  equal(await saved('zelk-calendar'), null);
  // The permission check is changed before the request is answered, so the app can't find the two
  // contradicting each other.
  await page.evaluate(`{
    const refused = { result: 'denied' };
    phoneAnswers['CapacitorCalendar.checkPermission'] = refused;
    answerPhone(refused);
  }`);
  await stands('Allow Calendar', false);
  await leaveFor(`phoneAnswers = {}`);
  // Nobody clicked again: the wish to turn the calendar on outlasts the refusal and takes effect
  // once the phone allows it.
  await stands('Allow Calendar', true);
  await page.reload();
  await stands('Allow Calendar', true);

  await aSwitch('Allow Calendar').click();
  await becomes('allowCalendar', false);
  await stands('Allow Calendar', false);
  // `void` keeps `evaluate` from waiting for the promise. `isAdded` doesn't exist until the
  // promise settles, so the wait below for exactly false can't succeed too early.
  await page.evaluate(
    `void utils.addToCalendar('Jazz', 'Zododu Bar', new Date(), null, true).then((added) => (isAdded = added))`,
  );
  await page.waitForFunction(`globalThis.isAdded === false`);
  await aSwitch('Allow Calendar').click();
  await becomes('allowCalendar', true);
});

test('returns the focus to a switch after the user has answered its question', async () => {
  const { page } = app;
  await page.addInitScript(`phoneAnswers = { 'CapacitorCalendar.checkPermission': { result: 'denied' } }`);
  await page.goto(`${settings}?user=noa&device=android`);
  await stands('Allow Calendar', false);
  await aSwitch('Allow Calendar').click();
  const refuse = page.locator('ion-alert').getByRole('button', { name: 'Not now' });
  await refuse.waitFor();
  // Checked while the question is still open: no toggle may be disabled any longer, or it couldn't
  // take the focus when the question closes.
  await page.locator('ion-toggle.toggle-disabled').waitFor({ state: 'detached' });
  await refuse.click();
  await page.locator('ion-toggle:focus', { hasText: 'Allow Calendar' }).waitFor();
});

test('confirms that an account was deleted, even if the response is lost', async () => {
  const { page } = app;
  await page.goto(`${settings}?user=dina`);
  await app.troubleNext('DeleteUserAccount', { answer: 'lost' });
  await page.getByText('Delete your account and data').click();
  await page.locator('ion-alert').getByRole('button', { name: 'OK' }).click();
  await page.getByText('Successfully removed this account and all its data').waitFor();
  await page.waitForURL('**/welcome'); // without "?signedOut=true", which would ask the user to sign in again
});
