/*
 * Covers what users meet before they are fully in the app: the slides, the page for blocked users,
 * and the onboarding after a sign-up. Tests steer the app from three sides: through the page,
 * through the local backend's records, and through the globals `store` and `phoneCalls` inside the
 * page. Those globals exist only once the app has started, so tests wait for them before relying
 * on them.
 */
import { deepEqual, equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import { dora } from '../local-backend/subjects/users/demo-accounts.ts';
import { changeRecord } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

test('shows the introduction slides to a new user once', async () => {
  const { page } = app;
  const pictures: string[] = [];
  // Keeps just the matched part of each address, such as 'onboarding/0', and adds nothing for
  // other requests.
  page.on('request', (request) => pictures.push(...(/onboarding\/\d/.exec(request.url()) ?? [])));
  const { promise: mayCome, resolve: letCome } = Promise.withResolvers<void>();
  // Holds the first picture back until `letCome` is called. Meanwhile the text must already show,
  // and no other picture may have been requested.
  await page.route('**/onboarding/0.jpg', async (route) => {
    await mayCome;
    await route.continue();
  });

  await page.goto('/');
  await page.getByText('Your adventure starts now.').waitFor();
  deepEqual(pictures, ['onboarding/0'], 'the first picture shares the connection');
  // Starts listening before the first picture is released, or the request for the second could
  // slip by unseen.
  const nextPicture = page.waitForRequest('**/onboarding/1.jpg');
  letCome();
  await nextPicture;

  // Waiting for the active slide before each tap keeps a tap from landing while the previous slide
  // is still in front.
  const inFront = (text: string) => page.locator('.swiper-slide-active', { hasText: text }).waitFor();
  const next = page.getByRole('button', { name: 'Continue' });
  // Swipes left from x 340 to x 40, so the slides are tested by finger as well as by button.
  await touch(page, { x: 340, y: 500, byX: -300 });
  await inFront('top 1%');
  await next.tap();
  await inFront('INCREDIBLE');
  await next.tap();
  await inFront("Let's get Zelking!");
  await next.tap();
  await page.waitForURL('**/welcome');
  await page.locator('app-what-is-zelk').waitFor({ state: 'detached' });

  // The second visit must go straight to the welcome page, which shows that the app remembers the
  // slides were seen.
  await page.goto('/');
  await page.waitForURL('**/welcome');
});

test('opens the app after the slides for a signed-in user, with white status bar text on the slides only', async () => {
  const { page } = app;
  // Reads the style of the latest status bar call. It throws if there was none, so the test first
  // waits until the splash screen is hidden.
  const statusBar = () =>
    page.evaluate(`phoneCalls.findLast(({ args }) => args[0]?.bar === 'StatusBar').args[0].style`);
  await page.goto('/guide?user=ann&device=ios');
  await page.waitForFunction('globalThis.store?.getKey("authenticated")');
  const skip = page.getByRole('button', { name: 'Skip' });
  await skip.waitFor();
  await page.waitForFunction(`phoneCalls.some(({ name }) => name === 'SplashScreen.hide')`);
  // In Capacitor, 'DARK' means light text for a dark background, and 'LIGHT' means dark text for a
  // light one.
  equal(await statusBar(), 'DARK');
  await skip.tap();
  await page.waitForURL('**/tabs/tabs/discover');
  await page.locator('app-what-is-zelk').waitFor({ state: 'detached' });
  equal(await statusBar(), 'LIGHT');
});

test('lets a blocked user contact the team, read the help and sign out', async () => {
  const { page } = app;
  const button = (name: string) => page.locator('user-blocked').getByRole('button', { name });
  await page.goto('/tabs?user=ben&device=ios');
  await button('Contact us').click();
  // Opening the mail composer isn't enough: the call must also name at least one recipient.
  await page.waitForFunction(`phoneCalls.some(({ name, args }) => name === 'EmailComposer.open' && args[0].to.length)`);
  await page.getByRole('link', { name: 'Find help' }).click();
  await page.getByRole('heading', { name: 'Select a topic' }).waitFor();
  await page.locator('help-main-page ion-back-button').click();
  await button('Sign Out').click();
  await page.getByRole('link', { name: 'Look around' }).waitFor();
});

test('unblocks, blocks or signs out a user whose account has changed when they return to the app', async () => {
  const { page } = app;
  // Changes the user's record on the backend behind the app's back, then fires the event that a
  // page gets when the user returns to it. The id comes from the app's own store, so a user must
  // be loaded there first.
  const comeBack = async (changes: object) => {
    const { id } = (await page.evaluate(`store.getObject('currentUser')`)) as { id: string };
    await changeRecord(app.backend, 'User', id, changes);
    await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  };
  await page.goto('/user-blocked?user=ben');
  await page.getByRole('heading', { name: 'Your Account Is Disabled' }).waitFor();
  await page.waitForFunction('globalThis.store?.getObject("currentUser")?.blocked');
  // While the user is blocked, other changes to their record must not let them into the app.
  await page.evaluate(`store.updateObject('currentUser', { firstName: 'Benjamin' })`);
  match(page.url(), /user-blocked/);
  await comeBack({ blocked: false });
  await page.waitForURL('**/tabs/tabs/discover');
  // Each change starts from the page that the one before led to, so the order of these steps
  // matters.
  await comeBack({ blocked: true });
  await page.waitForURL('**/user-blocked');
  await comeBack({ status: 'DELETED' });
  await page.waitForURL('**/welcome');
});

test('continues after the onboarding with the action that a new user signed up for', async () => {
  // Each row gives the address a guest opens, the button they press, and the text that must appear
  // after the onboarding. With `type=subscribe` the page asks by itself, so the guest answers
  // 'Yes' instead of pressing 'Follow'.
  const wishes = [
    { at: '/place/venue-kettle-crane', wish: 'Save', comes: 'Create List' },
    { at: '/place/venue-kettle-crane', wish: 'Follow', comes: 'Follow Kettle & Crane?' },
    { at: '/place/venue-kettle-crane?type=subscribe', wish: 'Yes', comes: 'Follow Kettle & Crane?' },
    { at: '/event/event-punchlines/DEFAULT', wish: 'Get Tickets', comes: 'Buy Tickets With Zelk' },
    { at: '/reviews/venue-marigold-kitchen/ENTITY', wish: 'Add My Review', comes: 'Your Comment' },
    { at: '/promoter/publisher-quiet-nights', wish: 'Follow', comes: 'Follow Quiet Nights?' },
  ];
  for (const { at, wish, comes } of wishes) {
    // The previous round ended with this user agreeing to the terms, so they are reset, or the
    // onboarding would not come again.
    await changeRecord(app.backend, 'User', dora.id, { termsSigned: false });
    const page = await app.newPhone();
    const button = (name: string) => page.getByRole('button', { name, exact: true });
    await page.goto(at);
    // Takes the last match, because Playwright refuses to click when a name fits several buttons.
    await button(wish).last().click();
    await app.signIn('dora');
    await button('Next').click();
    await page.getByRole('checkbox', { name: 'I agree' }).click();
    await button('Finish').click();
    // The test never repeats the wish, so the app itself must have carried it through signing in
    // and onboarding.
    await page.getByText(comes).waitFor();
  }
});
