import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const linkTo = (path: string) => `open=${encodeURIComponent(`https://zelk-trovane.example/share/${path}`)}`;

/** Waits until the played phone has had as many calls as expected, and compares them. */
async function expectCalls(pattern: RegExp, expected: unknown[]): Promise<void> {
  const calls = `(globalThis.phoneCalls ?? []).filter(({ name }) => ${pattern}.test(name)).map(({ name, args }) => [name, ...Object.values(args[0] ?? {})])`;
  await app.page.waitForFunction(`${calls}.length >= ${expected.length}`);
  deepEqual(await app.page.evaluate(calls), expected);
}

for (const { device, bars } of [
  { device: 'ios', bars: ['StatusBar'] },
  { device: 'android', bars: ['StatusBar', 'NavigationBar'] },
]) {
  test(`${device}: the splash screen goes, and the phone's bars follow its appearance`, async () => {
    const { page } = app;
    const styled = (style: string) => bars.map((bar) => ['SystemBars.setStyle', bar, style]);
    // A page that asks for no style of its own.
    await page.goto(`/user-blocked?device=${device}`);
    await expectCalls(/SplashScreen|SystemBars/, [['SplashScreen.hide'], ...styled('LIGHT')]);
    await page.emulateMedia({ colorScheme: 'dark' });
    await expectCalls(/SystemBars/, [...styled('LIGHT'), ...styled('DARK')]);
  });
}

test('Android: light buttons stand on a dark page, dark ones on a sheet above it and below an older web view', async () => {
  const { page } = app;
  const barsAre = (expected: string) =>
    page.waitForFunction(`['StatusBar', 'NavigationBar'].map((bar) =>
      globalThis.phoneCalls?.findLast(({ args }) => args[0]?.bar === bar)?.args[0].style).join() === '${expected}'`);
  const openSheet = () => app.openModal('contact-modal', { parent: {}, role: 'BUSINESS' }, 'auto-height');
  await page.goto('/welcome?device=android');
  await barsAre('DARK,DARK');
  await openSheet();
  await barsAre('DARK,LIGHT');
  await page.evaluate('void utils.closeModal()');
  await barsAre('DARK,DARK');

  await page.evaluate(`document.documentElement.style.setProperty('--safe-area-inset-top', '0px')`);
  await openSheet();
  await barsAre('LIGHT,LIGHT');
});

test('the end of a page comes clear of the phone’s buttons', async () => {
  const { page } = app;
  await page.goto('/help?device=android');
  await page.evaluate(`document.documentElement.style.setProperty('--safe-area-inset-bottom', '100px')`);
  await page.getByText('Getting started').waitFor();
  await page.waitForFunction(`(async () => {
    await document.querySelector('help-main-page ion-content').scrollToBottom();
    return [...document.querySelectorAll('help-main-page link-row')].at(-1).getBoundingClientRect().bottom <= innerHeight - 99;
  })()`);
});

test('the splash screen goes, too, when the app fails to start', async () => {
  const { page } = app;
  await page.route('**/welcome?*', async (route) => {
    const start = await route.fetch();
    await route.fulfill({ response: start, body: (await start.text()).replace('<app-root></app-root>', '') });
  });
  await page.goto('/welcome?device=ios');
  await expectCalls(/SplashScreen/, [['SplashScreen.hide']]);
});

test('starts are counted, the first one also as an installation', async () => {
  const { page } = app;
  const isTold = (event: string) => `globalThis.phoneCalls?.some(({ args }) => args[0] === '${event}')`;
  for (const start of [1, 2]) {
    await page.goto('/tabs?device=ios');
    await page.waitForFunction(`localStorage['CapacitorStorage.appOpenedCount'] === '${start}'`);
    await page.waitForFunction(isTold(start === 1 ? 'Initial Install' : 'Page Viewed'));
  }
  equal(await page.evaluate(isTold('Initial Install')), false);
});

for (const { query, leadsTo } of [
  { query: '', leadsTo: '/tabs/tabs/discover' },
  { query: '?from=discover', leadsTo: '/place/venue-the-blue-room?from=discover' },
]) {
  test(`Android's back button leads from a venue${query} to ${leadsTo}`, async () => {
    const { page } = app;
    await page.goto(`/?device=android&user=ann&${linkTo(`place${query || '?'}&id=venue-the-blue-room`)}`);
    await page.waitForURL(`**/place/venue-the-blue-room${query}`);
    await page.waitForFunction(`globalThis.phoneCalls?.some(({ name }) => name === 'SplashScreen.hide')`);
    // The button is pressed until the app has heard it a few times.
    await page.evaluate(`heard = 0; document.addEventListener('ionBackButton', () => heard++)`);
    const press = `document.dispatchEvent(new Event('backbutton')); heard > 3`;
    await page.waitForFunction(press, undefined, { polling: 200 });
    await page.waitForURL((address) => address.href.endsWith(leadsTo));
  });
}

test('only a phone tells the analytics services what its user does', async () => {
  const { page } = app;
  const sent = 'globalThis.phoneCalls?.filter(({ name }) => name === "Mixpanel.track").map(({ args }) => args[0])';
  await page.goto('/tabs');
  await page.getByText('Zodavur', { exact: true }).waitFor();
  equal(await page.evaluate(sent), undefined);

  await page.goto('/tabs?device=android');
  await page.getByText('Zodavur', { exact: true }).waitFor();
  await page.waitForFunction(`${sent}?.length`);
  const [first, second] = await page.evaluate<string[]>(sent);
  deepEqual([first, second], ['/tabs/tabs/discover', 'Page Viewed']);
});
