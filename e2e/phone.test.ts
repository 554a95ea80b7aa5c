/*
 * Checks how the app works with the phone around it: splash screen, system bars, fonts, links,
 * back button and analytics. The "device" parameter selects the phone, and the app's plugin calls
 * then pile up in the page's global phoneCalls. The tests read that list with expressions that run
 * inside the page, and wait until the expected entries appear, since the app makes its calls at
 * its own pace. The list belongs to one page load, so a new goto() begins with a new one.
 */
import { deepEqual, equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

/**
 * The shared address must be encoded as a whole. Otherwise its own "&" would end the "open"
 * parameter, and the rest would become parameters of the app's address.
 */
const linkTo = (path: string) => `open=${encodeURIComponent(`https://zelk-trovane.example/share/${path}`)}`;

/**
 * Checks the app's calls to the phone's plugins, such as "SplashScreen.hide". First waits until there are as many calls
 * as expected.
 */
async function expectCalls(pattern: RegExp, expected: unknown[]): Promise<void> {
  // Flattens a call to its name and the values of its first argument: { name:
  // 'SystemBars.setStyle', args: [{ bar: 'StatusBar', style: 'LIGHT' }] } becomes
  // ['SystemBars.setStyle', 'StatusBar', 'LIGHT']. A call without arguments becomes just its name
  // in a list.
  const calls = `(globalThis.phoneCalls ?? []).filter(({ name }) => ${pattern}.test(name)).map(({ name, args }) => [name, ...Object.values(args[0] ?? {})])`;
  // Waits for "at least" and then compares exactly, so a surplus call fails with a readable
  // difference instead of a timeout.
  await app.page.waitForFunction(`${calls}.length >= ${expected.length}`);
  deepEqual(await app.page.evaluate(calls), expected);
}

for (const { device, bars } of [
  { device: 'ios', bars: ['StatusBar'] },
  { device: 'android', bars: ['StatusBar', 'NavigationBar'] },
]) {
  test(`hides the splash screen and adapts the system bars to dark mode on ${device}`, async () => {
    const { page } = app;
    const styled = (style: string) => bars.map((bar) => ['SystemBars.setStyle', bar, style]);
    // This page doesn't set a style for the system bars, so the app's default style applies.
    await page.goto(`/user-blocked?device=${device}`);
    await expectCalls(/SplashScreen|SystemBars/, [['SplashScreen.hide'], ...styled('LIGHT')]);
    await page.emulateMedia({ colorScheme: 'dark' });
    // The list keeps the calls from the start, so the light styles come first again. On Android
    // that makes four calls, two for each style.
    await expectCalls(/SystemBars/, [...styled('LIGHT'), ...styled('DARK')]);
  });
}

test('shows light system bar icons over a dark page on Android, and dark ones over a sheet', async () => {
  const { page } = app;
  // Compares the latest style of both bars, status bar first. The style describes the background:
  // DARK means light icons, and LIGHT means dark ones.
  const barsAre = (expected: string) =>
    page.waitForFunction(`['StatusBar', 'NavigationBar'].map((bar) =>
      globalThis.phoneCalls?.findLast(({ args }) => args[0]?.bar === bar)?.args[0].style).join() === '${expected}'`);
  const openSheet = () => app.openModal('contact-modal', { parent: {}, role: 'BUSINESS' }, 'auto-height');
  await page.goto('/welcome?device=android');
  await barsAre('DARK,DARK');
  await openSheet();
  // The sheet lies at the bottom of the screen, so only the navigation bar changes.
  await barsAre('DARK,LIGHT');
  await page.evaluate('void utils.closeModal()');
  await barsAre('DARK,DARK');

  // In older Android web views, the page ends at the system bars instead of lying behind them. So the bars show dark
  // icons, even if the page is dark.
  await page.evaluate(`document.documentElement.style.setProperty('--safe-area-inset-top', '0px')`);
  await openSheet();
  await barsAre('LIGHT,LIGHT');
});

test('keeps the end of a page above the phone’s navigation buttons', async () => {
  const { page } = app;
  await page.goto('/help?device=android');
  // Pretends that the navigation buttons take up 100 pixels. The check below allows 99, which
  // leaves one pixel for rounding.
  await page.evaluate(`document.documentElement.style.setProperty('--safe-area-inset-bottom', '100px')`);
  await page.getByText('Getting started').waitFor();
  // Scrolls again on each attempt, because the page can still grow while its content loads.
  await page.waitForFunction(`(async () => {
    await document.querySelector('help-main-page ion-content').scrollToBottom();
    return [...document.querySelectorAll('help-main-page link-row')].at(-1).getBoundingClientRect().bottom <= innerHeight - 99;
  })()`);
});

test('shows texts in the app’s font on iPhones, where the root element has the system’s font', async () => {
  const { page } = app;
  await page.goto('/tabs?device=ios');
  await page.getByRole('tab', { name: 'Places' }).waitFor();
  // The value of the block's last expression is the result. The root gets a clearly different font
  // first, so a label that merely inherits it would fail.
  const font = await page.evaluate(`{
    document.documentElement.style.font = '17px monospace';
    getComputedStyle(document.querySelector('ion-tab-button ion-label')).fontFamily;
  }`);
  match(String(font), /^quillmere/);
});

test('hides the splash screen even if the app fails to start', async () => {
  const { page } = app;
  // Removes the app's root element from the page, so the app has nothing to start in. The splash
  // screen must still be hidden, and only once.
  await page.route('**/welcome?*', async (route) => {
    const start = await route.fetch();
    await route.fulfill({ response: start, body: (await start.text()).replace('<app-root></app-root>', '') });
  });
  await page.goto('/welcome?device=ios');
  await expectCalls(/SplashScreen/, [['SplashScreen.hide']]);
});

test('counts the starts, and reports only the first one as an installation', async () => {
  const { page } = app;
  const isTold = (event: string) => `globalThis.phoneCalls?.some(({ args }) => args[0] === '${event}')`;
  for (const start of [1, 2]) {
    await page.goto('/tabs?device=ios');
    await page.waitForFunction(`localStorage['CapacitorStorage.appOpenedCount'] === '${start}'`);
    // On the second start, waiting for "Page Viewed" makes sure that events have been sent before
    // the test concludes that "Initial Install" is missing.
    await page.waitForFunction(isTold(start === 1 ? 'Initial Install' : 'Page Viewed'));
  }
  equal(await page.evaluate(isTold('Initial Install')), false);
});

for (const { query, leadsTo } of [
  { query: '', leadsTo: '/tabs/tabs/discover' },
  // The app ignores the back button if the address contains "discover".
  { query: '?from=discover', leadsTo: '/place/venue-the-blue-room?from=discover' },
]) {
  test(`leads from /place/venue-the-blue-room${query} to ${leadsTo} on Android's back button`, async () => {
    const { page } = app;
    // Without a query, the path becomes "place?&id=…", otherwise "place?from=discover&id=…". The
    // "id" must not show up in the address that the app opens.
    await page.goto(`/?device=android&user=ann&${linkTo(`place${query || '?'}&id=venue-the-blue-room`)}`);
    await page.waitForURL(`**/place/venue-the-blue-room${query}`);
    await page.waitForFunction(`globalThis.phoneCalls?.some(({ name }) => name === 'SplashScreen.hide')`);
    // Press Android's back button repeatedly, until the app has received four presses.
    await page.evaluate(`heard = 0; document.addEventListener('ionBackButton', () => heard++)`);
    // Each attempt presses the button, and the last expression tells whether to stop. Presses
    // before Ionic listens raise no "ionBackButton" and aren't counted.
    const press = `document.dispatchEvent(new Event('backbutton')); heard > 3`;
    await page.waitForFunction(press, undefined, { polling: 200 });
    await page.waitForURL((address) => address.href.endsWith(leadsTo));
  });
}

test('sends analytics events on a phone, but not in a browser', async () => {
  const { page } = app;
  const sent = 'globalThis.phoneCalls?.filter(({ name }) => name === "Mixpanel.track").map(({ args }) => args[0])';
  await page.goto('/tabs');
  await page.getByText('Zodavur', { exact: true }).waitFor();
  // A browser has no list of plugin calls at all, so the expression yields undefined rather than
  // an empty list.
  equal(await page.evaluate(sent), undefined);

  await page.goto('/tabs?device=android');
  await page.getByText('Zodavur', { exact: true }).waitFor();
  await page.waitForFunction(`${sent}?.length`);
  // Only the first two events matter, as more may follow.
  const [first, second] = await page.evaluate<string[]>(sent);
  deepEqual([first, second], ['/tabs/tabs/discover', 'Page Viewed']);
});
