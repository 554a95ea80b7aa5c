import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const linkTo = (path: string) => `open=${encodeURIComponent(`https://zelk-trovane.example/share/${path}`)}`;

/** Waits until the played phone has had as many calls as expected, and compares them. */
async function expectCalls(pattern: RegExp, expected: unknown[]): Promise<void> {
  const calls = `(globalThis.phoneCalls ?? []).filter(({ name }) => ${pattern}.test(name)).map(({ name, args }) => [name, args[0]?.style ?? args[0] ?? ''])`;
  await app.page.waitForFunction(`${calls}.length >= ${expected.length}`);
  deepEqual(await app.page.evaluate(calls), expected);
}

for (const { device, followsAppearance } of [
  { device: 'ios', followsAppearance: true },
  { device: 'android', followsAppearance: false },
]) {
  test(`${device}: the splash screen goes, then the status bar gets its style`, async () => {
    const { page } = app;
    const start = [
      ['SplashScreen.hide', ''],
      ['StatusBar.setStyle', 'LIGHT'],
    ];
    // A page that asks for no style of its own.
    await page.goto(`/user-blocked?device=${device}`);
    await expectCalls(/SplashScreen|StatusBar/, start);
    await page.evaluate(`matchMedia('(prefers-color-scheme: dark)').addEventListener('change', () => (isDark = true))`);
    await page.emulateMedia({ colorScheme: 'dark' });
    await page.waitForFunction('globalThis.isDark');
    await expectCalls(/SplashScreen|StatusBar/, followsAppearance ? [...start, ['StatusBar.setStyle', 'DARK']] : start);
  });
}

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
