/*
 * Opens the app at various addresses and checks where a visitor lands and what leaves the page:
 * the welcome page, tabs, redirects, the blocked page, error reports and calls to the phone. The
 * tests share `app` and read its page inside the test. They choose the user and the kind of device
 * with address parameters, so the first `goto` of a test also decides who is signed in.
 */
import { deepEqual, equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('lets a new user open every tab without signing in', async () => {
  const { page } = app;
  await page.goto('/');
  await page.getByRole('button', { name: 'Skip' }).click();
  await page.getByRole('link', { name: 'Look around' }).click();
  await page.getByText('Zodavur', { exact: true }).waitFor();
  match(page.url(), /\/tabs\/tabs\/discover$/);

  await page.getByRole('tab', { name: 'Places' }).click();
  await page.locator('place-card').first().waitFor();
  await page.getByRole('tab', { name: 'Events' }).click();
  await page.locator('event-card').first().waitFor();
  await page.getByRole('tab', { name: 'Trending' }).click();
  await page.locator('zelk-place-slider-card').first().waitFor();
  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.getByRole('heading', { name: 'Unlock Zelk Potential' }).waitFor();

  // Looking around is no sign-in, so the start address has to lead to the welcome page again.
  await page.goto('/');
  await page.waitForURL('**/welcome');
});

test('signs in the demo user named in the address, in a development build', async () => {
  const { page } = app;
  await page.goto('/?user=ann');
  // The wait goes on while the item is null, and then hands over the stored text itself, which is
  // parsed below.
  const saved = await page.waitForFunction(() =>
    localStorage.getItem('CapacitorStorage.zelkstorage-object-currentUser'),
  );
  equal(JSON.parse((await saved.jsonValue())!).data.cognitoUsername, 'ann');
});

test('sends error reports without typed text, address parameters, record ids or personal data', async () => {
  const { page } = app;
  const typed = ['Surprise for Lerato', '+27 82 555 0199', '905716', '4242 4242 4242 4242'];
  const record = { email: 'ann@private.example', phone: '+27825550142', dob: '1990-04-01' };
  await page.route('**/graphql', async (route) => {
    // Only the categories query gets the prepared answer. It carries data and an error at once, so
    // a reporter that logs failed answers would leak the record.
    if (!route.request().postData()?.includes('getCategories(')) return route.fallback();
    return route.fulfill({ json: { data: record, errors: [{ message: 'Half an answer' }] } });
  });
  await page.goto('/loyalty/first-page?user=ann&code=one-time-code&state=sign-in-state');
  // The error reporter loads after the first page.
  await page.waitForFunction('globalThis._rollbarURH');
  await page.evaluate("void openLink('com.app.zelk://place?id=venue-the-blue-room')");
  await page.waitForURL('**/place/*');
  await app.openModal('message');
  for (const text of typed) await page.locator('message textarea').fill(text);

  // Listen before the error is dispatched, or the request could be over before anyone waits for
  // it.
  const report = page.waitForRequest('**/reports/errors');
  await page.evaluate(`dispatchEvent(new ErrorEvent('error', { message: 'A fault', error: new Error('A fault') }))`);
  const sent = (await report).postData()!;
  match(sent, /A fault/);
  // The report must contain a trail of earlier steps. Without this check, the search for secrets
  // would also pass on a report that has no trail at all.
  match(sent, /"telemetry":\[\{/);
  match(sent, /"url":"[^"]*\/place\/:id"/);
  for (const secret of [
    ...typed,
    ...Object.values(record),
    'one-time-code',
    'sign-in-state',
    'first-page',
    'venue-the',
  ])
    equal(sent.includes(secret), false, secret);
});

test('shows places even if the phone’s clock is hours off', async () => {
  const { page } = app;
  // The clock has to be installed before the page loads, so that the app starts with a time five
  // hours in the past.
  await page.clock.install({ time: Date.now() - 5 * 3600 * 1000 });
  await page.goto('/tabs/tabs/places');
  await page.locator('place-card').first().waitFor();
});

test('keeps a blocked user on the blocked page', async () => {
  const { page } = app;
  await page.goto('/?user=ben');
  await page.waitForURL('**/user-blocked');
  await page.goto('/tabs/tabs/places?user=ben');
  await page.waitForURL('**/user-blocked');
});

test('redirects old addresses to the tabs with their query, and unknown ones to the start page', async () => {
  const { page } = app;
  const addresses = [
    ['/account?from=mail', '/tabs/tabs/account?from=mail'],
    ['/account/events', '/tabs/tabs/account/events'],
    ['/events?city=Cape%20Town', '/tabs/tabs/events?city=Cape%20Town'],
    ['/zododu', '/zodavur'],
    ['/artist', '/guide'],
    ['/nowhere', '/guide'],
    ['/nowhere?user=ann', '/tabs/tabs/discover'],
  ];
  // Keep the row with `user=ann` last. The sign-in is stored in the browser, so rows after it
  // could run as a signed-in user.
  for (const [from, to] of addresses) {
    await page.goto(from);
    await page.waitForURL((url) => url.pathname + url.search === to);
  }
});

test('vibrates when a tab is tapped, and shows why a payment card could not be linked', async () => {
  const { page } = app;
  await page.goto('/tabs?device=ios');
  await page.getByText('Zodavur', { exact: true }).waitFor();
  await page.getByRole('tab', { name: 'Places' }).click();
  await page.waitForURL('**/places');
  const haptics = await page.evaluate('phoneCalls.filter(({ name }) => name.startsWith("Haptics"))');
  deepEqual(haptics, [{ name: 'Haptics.impact', args: [{ style: 'LIGHT' }] }]);

  const detail = { card: { id: '1' }, error: { message: 'Card refused' } };
  await page.evaluate(`document.dispatchEvent(new CustomEvent('fidel-card-event', ${JSON.stringify({ detail })}))`);
  await page.getByText('Card refused').waitFor();
  // `count()` doesn't wait, so it only means something after the refusal has appeared.
  equal(await page.getByText('Card Linked').count(), 0);
});
