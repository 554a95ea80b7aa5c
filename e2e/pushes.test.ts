/*
 * Sends demo pushes through the local backend and checks where they lead: to a toast, a page, a
 * modal or the sign-in. Further tests cover how a phone gets registered and subscribed, including
 * after dropped requests, a deleted endpoint or a refused permission. Most steps depend on
 * `openPhone` having finished, since `send` fails if no phone can receive the push. Native plugins
 * are observed through `phoneCalls` and steered through `phoneAnswers`, while storage in the
 * browser carries state from one start of the app to the next.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { isDeepStrictEqual } from 'node:util';
import { demoPushes } from '../local-backend/subjects/push/demo-pushes.ts';
import { subscribe } from '../local-backend/subjects/push/subscriptions.ts';
import { changeRecord, storedRecords } from '../local-backend/test-support.ts';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { useApp } from './app.ts';

const app = useApp();

/**
 * Sends one of the demo pushes to Ann, either as merely received or as tapped. The fields of the
 * demo push are spread last, so they would win over `userId` and `tapped` if they had the same
 * names. An answer that reports no phones fails the test here, rather than in a later wait.
 */
async function send(kind: string, tapped = false): Promise<void> {
  const body = JSON.stringify({ userId: ann.id, tapped, ...demoPushes[kind] });
  const answer = await fetch(`${app.backend.address}/push/send`, { method: 'POST', body });
  equal(((await answer.json()) as { phones: number }).phones > 0, true);
}

/** Opens the app on Ann's phone, and waits until the phone is registered for her pushes. */
async function openPhone(device: 'ios' | 'android'): Promise<void> {
  await app.page.goto(`/tabs?device=${device}&user=ann`);
  // Compares tokens instead of checking that there is one, because the user may have other phones
  // whose tokens say nothing about this one.
  await app.page.waitForFunction(`
    const { pushTokens } = globalThis.store?.getObject('currentUser') ?? {};
    pushTokens?.some(({ token }) => token === sessionStorage['push-token'])`);
}

const chat = /\/chat\/convo\/.+the-blue-room/;

test('shows a push about a message as a toast, unless the conversation is open', async () => {
  const { page } = app;
  await openPhone('ios');
  await app.openModal('search');
  await page.locator('ion-modal search').waitFor();
  await send('A message');
  await page.getByRole('button', { name: 'Go', exact: true }).click();
  await page.waitForURL(chat);
  await page.locator('ion-modal').waitFor({ state: 'detached' });

  await send('A message');
  // The second push serves as a marker. Once its toast is visible, a count of one shows that the
  // message before it raised no toast, without having to wait a fixed time for nothing to happen.
  await send('News of an event');
  await page.getByText('The piano is in tune').waitFor();
  equal(await page.locator('ion-toast').count(), 1);

  await page.goBack();
  await page.getByRole('tab', { name: 'Profile' }).click();
  const badges = page.locator('app-account ion-badge');
  await badges.nth(2).waitFor();
  // The badges count two invited friends, one event and one notification. The chats have no badge, since the user has
  // read the message.
  deepEqual(await badges.allTextContents(), ['2', '1', '1']);
});

test('opens the page and the modal of a tapped push, even if the tap starts the app', async () => {
  const { page } = app;
  await openPhone('android');
  await send('News of an event', true);
  await page.waitForURL('**/my-event/*%23event-piano-after-dark?*');
  await send('An invitation', true);
  await page.locator('event-invite-modal').getByText('The Secret Dinner').waitFor();
  await send('To everybody in the room', true);
  await page.waitForURL('**/place/venue-the-blue-room?*');
  await page.locator('broadcast-modal').waitFor();
  await send('A gift', true);
  await page.getByText('"You were missed at table six."').waitFor();
  // The modal of a newly tapped push replaces the one that was open, instead of being stacked
  // above it.
  await page.locator('broadcast-modal').waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'My Rewards' }).click();
  await page.locator('my-offers').waitFor();
  // Imitates the back button of an Android phone, which Capacitor and Ionic apps receive as an
  // event on the document.
  await page.evaluate(`document.dispatchEvent(new Event('backbutton'))`);
  await page.waitForURL('**/tabs/tabs/account');

  // Leave the app: open an image file in its browser tab.
  await page.goto('/assets/logo/icon.png');
  await send('A message', true);
  await page.goto('/tabs?device=android');
  await page.waitForURL(chat);
  // A tap that starts the app must still leave a page to return to, so going back from the chat
  // leads to the first tab and not out of the app.
  await page.goBack();
  await page.waitForURL('**/tabs/tabs/discover');
});

test('asks a signed-out user to sign in after a tap on a push, then opens their loyalty card', async () => {
  const { page } = app;
  await openPhone('ios');
  await page.goto('/assets/logo/icon.png');
  // Signs the user out while the app isn't running. The image has the same origin as the app, so
  // clearing the storage here affects the app. The phone stays registered in the backend, so it
  // can still receive the push.
  await page.evaluate('localStorage.clear()');
  await send('News of a loyalty card', true);
  await page.goto('/tabs?device=ios');
  await page.getByRole('button', { name: 'Sign up / Login' }).click();
  await app.signIn('ann');
  await page.locator('balance-card').getByText('Ann').waitFor();
  await page.locator('card-links').waitFor();
});

test('subscribes a new phone to the news of all that its user follows, even after an interruption', async () => {
  const { page, backend } = app;
  /**
   * Returns the venues whose push subscriptions don't match Ann's current phones. Ignores venues for which she has
   * turned notifications off.
   */
  const lacking = async () => {
    const { pushTokens } = (await storedRecords(backend, 'User')).find(({ id }) => id === ann.id);
    return (await storedRecords(backend, 'Subscriber'))
      .filter(({ userId, notificationsEnabled }) => userId === ann.id && notificationsEnabled)
      .filter(({ id, subscriptionArns }) => {
        // Computes the expected subscriptions from the current tokens with the backend's own
        // function. The comparison is strict about order and number, so an outdated or additional
        // subscription counts as a mismatch too.
        const wanted = subscribe(id, pushTokens).map(({ endpointArn }) => endpointArn);
        return !isDeepStrictEqual(subscriptionArns, wanted);
      })
      .map(({ entityId }) => entityId);
  };
  await app.troubleNext('subscribeToFrom', { answer: 'drop' });
  // Creates the wait before the app starts, as the request is dropped during the start.
  const isDropped = page.waitForEvent('requestfailed', (request) => !!request.postData()?.includes('subscribeToFrom('));
  await Promise.all([isDropped, openPhone('ios')]);
  // One venue has closed and lacks its subscriptions to the end of the test. More than one
  // therefore means that the interruption has left work to do.
  equal((await lacking()).length > 1, true);
  await page.goto('/tabs?device=ios');
  // The stored entry outlives the page and marks the work as unfinished. Its disappearance after
  // the restart tells that the app has caught up. The closed venue must not keep it there.
  await page.waitForFunction(`!localStorage['CapacitorStorage.phone-without-news']`);
  deepEqual(await lacking(), ['venue-that-has-closed']);
  equal(await page.locator('ion-toast').count(), 0);

  // Simulates that the push service has deleted the endpoint of Ann's phone.
  const user = async () => (await storedRecords(backend, 'User')).find(({ id }) => id === ann.id);
  const { pushTokens } = await user();
  // Keeps the token of the phone and changes nothing but its endpoint, so the app can't notice the
  // loss by comparing tokens.
  const gone = { ...pushTokens[0], endpointArn: 'gone' };
  await changeRecord(backend, 'User', ann.id, { pushTokens: [gone, ...pushTokens.slice(1)] });
  const cardId = `${ann.id}#publisher-night-garden`;
  const pushSubscriptions = subscribe(cardId, [gone]);
  await changeRecord(backend, 'LoyaltyCard', cardId, { notificationsEnabled: true, pushSubscriptions });
  await page.route('**/graphql', (route) => {
    // Refuses updates that mention the deleted endpoint, as the push service would. The `s` flag
    // lets the dot match line breaks as well. Other requests pass through to the backend.
    const isRefused = /updatePushToken\(.*"gone"/s.test(route.request().postData()!);
    if (!isRefused) return route.fallback();
    return route.fulfill({ json: { data: null, errors: [{ message: 'Failed for a test' }] } });
  });
  const renewed = app.answerTo('toggleLoyaltyCardSNS');
  await page.goto('/tabs?device=ios');
  await renewed;
  // The renewed registration must equal the one from before the loss, with 'gone' replaced and no
  // second entry for the same phone.
  deepEqual((await user()).pushTokens, pushTokens);
  deepEqual(await lacking(), ['venue-that-has-closed']);
  const card = (await storedRecords(backend, 'LoyaltyCard')).find(({ id }) => id === cardId);
  deepEqual(card.pushSubscriptions, subscribe(cardId, pushTokens));
});

test('follows a tapped push if the app has started on a page outside the tabs', async () => {
  const { page } = app;
  await openPhone('ios');
  await page.goto('/event/event-piano-after-dark?device=ios');
  await send('A message', true);
  await page.waitForURL(chat);
});

test('retries a failed push registration after reconnecting', async () => {
  const { page } = app;
  await app.troubleNext('createNewSNSApplicationEndpoint', { answer: 'error' });
  await page.goto('/tabs?device=ios&user=ann');
  // Going offline and online again is a comma expression, so the condition takes the value of
  // `isRegistered`, which comes last. It is repeated every 500 ms, because a reconnection that
  // comes before the first failure wouldn't trigger a retry.
  const reconnect = `store.setKey('isOffline', true), store.setKey('isOffline', false)`;
  const isRegistered = `store.getObject('currentUser')?.pushTokens?.length`;
  await page.waitForFunction(`globalThis.store && (${reconnect}, ${isRegistered})`, undefined, { polling: 500 });
});

test('registers a new user who allows notifications, and leads others to the phone’s settings', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places?user=cleo&device=ios');
  await page.getByRole('button', { name: 'Next' }).click();
  await page.waitForFunction(`
    phoneCalls.some(({ args: [event, values] }) => event === 'Push Permission' && values.action === 'Accepted')`);
  await page.getByRole('checkbox', { name: 'I agree' }).click();
  await page.getByRole('button', { name: 'Finish' }).click();
  await page.waitForFunction(`store.getObject('currentUser')?.pushTokens[0]?.token === sessionStorage['push-token']`);

  // The script runs on each later page load before the app's own code, so the refusal is in place
  // when the app first checks the permission.
  await page.addInitScript(`phoneAnswers = { 'PushNotifications.checkPermissions': { receive: 'denied' } }`);
  await page.goto('/tabs?device=ios');
  const question = page.locator('turn-notifications-on-modal');
  await question.getByRole('button', { name: 'Settings' }).tap();
  // Imitates the return from the phone's settings: the refusal is withdrawn, then the app is told
  // that its visibility has changed. The order matters, since the app checks the permission again
  // in response to the event.
  await page.evaluate(`phoneAnswers = {}, document.dispatchEvent(new Event('visibilitychange'))`);
  await question.waitFor({ state: 'detached' });
  await page.waitForFunction(`store.getKey('pushToken')`);
});

test('asks about refused notifications once a month, after modals close, and always in the settings', async () => {
  const { page } = app;
  const question = page.locator('turn-notifications-on-modal');
  const later = question.getByRole('button', { name: 'Maybe Later' });
  // The permission check stays pending until the test calls `refuse`. This lets the test open a
  // modal or move on before the refusal arrives, and `start` makes sure that the check has begun.
  await page.addInitScript(`phoneAnswers = {
    'PushNotifications.checkPermissions': new Promise((answer) => (globalThis.refuse = () => answer({ receive: 'denied' }))),
  }`);
  const start = async () => {
    await page.goto('/tabs?device=ios&user=ann');
    await page.waitForFunction(`phoneCalls.some(({ name }) => name === 'PushNotifications.checkPermissions')`);
  };
  await start();
  await app.openModal('search');
  await page.evaluate('refuse()');
  await page.locator('search').getByRole('button', { name: 'Cancel' }).tap();
  // The question must have waited for the search to close. Answering it also starts the pause of a
  // month.
  await later.tap();

  await start();
  await page.evaluate('refuse()');
  // On this second start the question must stay away, or it would cover the tabs. Turning on the
  // switch in the settings asks regardless of the pause.
  await page.getByRole('tab', { name: 'Profile' }).tap();
  await page.getByRole('button', { name: 'Settings' }).tap();
  await page.getByRole('switch', { name: 'Allow Notifications' }).tap();
  await later.tap();

  // An expression for the browser, not a value. 31 days exceed the pause even in the longest
  // month.
  const aMonthAgo = `new Date(Date.now() - 31 * 24 * 60 * 60 * 1000).toISOString()`;
  await page.evaluate(`localStorage['CapacitorStorage.last-question-for-notifications'] = ${aMonthAgo}`);
  await start();
  await page.evaluate('refuse()');
  await question.waitFor();
});
