/*
 * Checks what is left of a user on a shared phone after they leave: no pushes, no saved data and
 * no registration of the phone, while their other phones stay registered. `openPhone` signs a user
 * in and waits for the registration, and one of the `waysToLeave` ends the session. Cutting off
 * the backend lasts beyond `leaveOffline`, so a test has to call `unrouteAll` before the next
 * sign-in. The phone's push token is read from `sessionStorage`, and the registered ones from the
 * user's record.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { demoPushes } from '../local-backend/subjects/push/demo-pushes.ts';
import { ann, noa } from '../local-backend/subjects/users/demo-accounts.ts';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

async function signOut(): Promise<void> {
  await app.page.getByRole('button', { name: 'Settings' }).click();
  await app.page.getByRole('button', { name: 'Sign Out' }).click();
}

async function send(userId: string, kind: string): Promise<void> {
  const body = JSON.stringify({ userId, ...demoPushes[kind] });
  await fetch(`${app.backend.address}/push/send`, { method: 'POST', body });
}

/** Opens the app as this user on the shared phone, and waits until the phone is registered for their pushes. */
async function openPhone(user: string, device = 'ios'): Promise<void> {
  await app.page.goto(`/tabs/tabs/account?user=${user}&device=${device}`);
  // The store may not exist yet while the page loads, hence the fallbacks. It isn't enough that
  // the user is signed in: this phone's own token has to be among those registered for them.
  await app.page.waitForFunction(`
    const { cognitoUsername, pushTokens } = globalThis.store?.getObject('currentUser') ?? {};
    cognitoUsername === '${user}' && pushTokens?.some(({ token }) => token === store.getKey('pushToken'))`);
}

async function leaveOffline(): Promise<void> {
  // Aborts requests before the sign-out begins, so the backend can't learn of it. The route stays
  // in place for the caller to remove.
  await app.page.route(`${app.backend.address}/**`, (route) => route.abort());
  await signOut();
}

const waysToLeave: Record<string, () => Promise<void>> = {
  'a sign-out': signOut,
  'an offline sign-out': leaveOffline,
  'the session was ended elsewhere': async () => {
    // The key contains more than its ending, so the entry is searched for by that ending.
    const AccessToken = await app.page.evaluate(
      () => Object.entries(localStorage).find(([key]) => key.endsWith('.accessToken'))![1] as string,
    );
    // Ends all the user's sessions directly at the backend, as another device could. The app isn't
    // told.
    await fetch(`${app.backend.address}/idp`, {
      method: 'POST',
      headers: { 'x-amz-target': 'AWSCognitoIdentityProviderService.GlobalSignOut' },
      body: JSON.stringify({ AccessToken }),
    });
    // Nobody taps "Sign Out" in this case. The app finds out that the session is over through this
    // request, and has to clean up by itself.
    await app.page.evaluate(`void utils.checkIfInstagramHandleUnavailable('a')`);
  },
};

/**
 * A script that delays the next sign-out by a second. Meanwhile, it adds an offer to one of the user's lists, as a late
 * response could.
 */
// `void` keeps Playwright from reading the new object. Otherwise, it would call the getter before the sign-out.
const slowGoodbye = `void (phoneAnswers = {
  get 'LocalNotifications.cancelAll'() {
    store.setList('userOffers', { items: [{ id: 'too-late' }], nextToken: null }, true);
    return new Promise((resolve) => setTimeout(() => resolve((sessionStorage['cancelled'] = 'all')), 1000));
  },
})`;

for (const [way, leave] of Object.entries(waysToLeave)) {
  test(`shows the next user on the phone no pushes and no data of the last one after ${way}`, async () => {
    const { page } = app;
    // An iPhone gives up its push token at once, even offline. Android needs a connection for that.
    const device = leave === leaveOffline ? 'android' : 'ios';
    await openPhone('ann', device);
    // Has to be in place before the user leaves, because the sign-out itself reads the delayed
    // answer.
    await page.evaluate(slowGoodbye);
    await leave();
    await page.getByRole('link', { name: 'Look around' }).waitFor();
    await page.unrouteAll();
    // The value is set only at the end of the delay. Finding it proves that the sign-out waited
    // for the notifications to be cancelled.
    equal(await page.evaluate(`sessionStorage['cancelled']`), 'all');
    // The offer was added in the middle of the sign-out, so clearing the data too early would
    // leave it on the phone.
    equal(await page.evaluate(`JSON.stringify(localStorage).includes('too-late')`), false);

    await openPhone('noa', device);
    // The pushes for Ann are sent first. By the time Noa's arrives, a wrongly delivered one would
    // have had its chance to appear in the list or as a toast.
    await send(ann.id, 'A message');
    await send(ann.id, 'A piece of news');
    await send(noa.id, 'Only a text');
    await page.getByText('Good evening').waitFor();
    const listed = await page.evaluate(`localStorage['CapacitorStorage.zelk-notifications-list']`);
    deepEqual(
      JSON.parse(String(listed)).map(({ title }: { title: string }) => title),
      ['Good evening'],
    );
    equal(await page.locator('ion-toast').count(), 1);
  });
}

const token = () => app.page.evaluate(`sessionStorage['push-token']`);

test('gives up the push token of a user who signed out offline, once the connection is stable', async () => {
  const { page } = app;
  await openPhone('ann', 'android');
  // Remembered so that the failed attempt below can be shown to have left the token unchanged.
  const last = await token();
  // Puts the connection under the test's control from the next load on, starting offline.
  // `connect` changes the value of `navigator.onLine` and sends the matching event together, so
  // that the app finds both in agreement.
  await page.addInitScript(`{
    globalThis.connected = false;
    Object.defineProperty(navigator, 'onLine', { get: () => connected });
    globalThis.connect = (isOn) => (connected = isOn, dispatchEvent(new Event(isOn ? 'online' : 'offline')));
    globalThis.timesGivenUp = () => phoneCalls.filter(({ name }) => name === 'PushNotifications.unregister').length;
  }`);
  await leaveOffline();
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  await page.goto('/tabs?device=android');
  // The app has to know that it is offline first. Only then is the event below a return of the
  // connection.
  await page.waitForFunction(`globalThis.store?.getKey('isOffline')`);
  // The connection returns only for a moment: the phone tries to unregister, but can't reach its push service.
  await page.evaluate(`connect(true)`);
  await page.waitForFunction(`timesGivenUp() === 1`);
  await page.evaluate(`connect(false)`);
  equal(await token(), last);

  // Now the backend can be reached as well, and the app has to try again without the user doing
  // anything.
  await page.unrouteAll();
  await page.evaluate(`connect(true)`);
  await page.waitForFunction(`!sessionStorage['push-token']`);
});

test('keeps the user’s other phones registered after repeated offline or interrupted sign-outs', async () => {
  // Reads the record in the backend, which decides where pushes go, and not the app's own copy.
  const pushTokens = async () => (await storedRecords(app.backend, 'User')).find(({ id }) => id === ann.id).pushTokens;
  const tokens = async () => (await pushTokens()).map((phone: { token: string }) => phone.token);
  await openPhone('ann');
  // This phone's token comes first in the list, and the rest belong to the user's other phones.
  const [, ...others] = await tokens();
  // Repeats the sign-out once for each other phone. If every new sign-in pushed one of them off
  // the list, with two others both would be gone after two rounds.
  for (let times = 0; times < others.length; times++) {
    await leaveOffline();
    await app.page.getByRole('link', { name: 'Look around' }).waitFor();
    await app.page.unrouteAll();
    await openPhone('ann');
  }
  // The old tokens of this phone from earlier rounds must be gone too: it appears once, with its
  // current token, in front of the unchanged others.
  deepEqual(await tokens(), [await token(), ...others]);

  // The phone closes the app before the sign-out is done.
  await app.holdBack('getUser');
  await signOut();
  // Picks the moment when the phone has given up its token but the sign-out still waits for the
  // answer held back.
  await app.page.waitForFunction(`!sessionStorage['push-token']`);
  // Opening a plain picture unloads the app, so nothing can finish the sign-out in the background.
  await app.page.goto('/assets/logo/icon.png');
  await app.page.unrouteAll();
  await openPhone('ann');
  deepEqual(await tokens(), [await token(), ...others]);
});
