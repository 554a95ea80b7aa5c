/*
 * Drives the app in a browser and checks how it hands the user over to pages outside itself. Most
 * tests call functions of the page's global "utils", so start() first waits until that object
 * exists; the booking test taps a button instead. In browser mode the result shows in popups and
 * the page's address. In phone mode, chosen by the "device" parameter, the tests put plugin
 * results into phoneAnswers beforehand and read the plugin calls from phoneCalls afterwards.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Page } from 'playwright-core';
import { changeRecord, storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

// Answers requests to these sites with an empty page, so that the tests don't depend on the
// network. The route belongs to the context and therefore covers popups too.
beforeEach(async () => {
  await app.page.context().route(/example\.com|facebook\.com|instagram\.com/, (route) => route.fulfill({ body: '' }));
});

async function start(page: Page, query = ''): Promise<void> {
  await page.goto(`/tabs${query}`);
  await page.waitForFunction('globalThis.utils');
}

/**
 * Returns the address of the popup that act() opens, after checking that the popup can't reach the
 * app through "opener".
 */
async function openedPage(page: Page, act: () => Promise<unknown>): Promise<string> {
  // Starts to wait before acting, because a popup that opens during act() would otherwise be
  // missed.
  const [opened] = await Promise.all([page.waitForEvent('popup'), act()]);
  // A popup can start out blank, so its address counts only once it begins to load a web page.
  await opened.waitForURL(/http/);
  equal(await opened.evaluate('opener'), null);
  return opened.url();
}

test('warns about external pages until the user accepts once, and gives them no access to the app', async () => {
  const { page } = app;
  await start(page);
  // With "void", the evaluation returns at once instead of waiting for a promise that may stay
  // open until the notice is answered.
  const follow = () => page.evaluate("void utils.openBrowser('example.com/menu')");
  const notice = page.getByText('You are opening a link to another site.');

  await follow();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await notice.waitFor({ state: 'detached' });
  // The page's string contains a real line break. URL parsers drop line breaks, so a browser would
  // read this as a "javascript:" address. The result must be null, and no second page may exist.
  equal(await page.evaluate("utils.openUrl('java\\nscript:opener.stolen = true')"), null);
  equal(page.context().pages().length, 1);

  await follow();
  const accept = () => page.getByRole('button', { name: 'Okay' }).click();
  equal(await openedPage(page, accept), 'http://example.com/menu');

  await page.reload();
  await page.waitForFunction('globalThis.utils');
  // The acceptance must outlast the reload: if the notice came up again, no popup would open and
  // the wait for it would time out.
  equal(await openedPage(page, follow), 'http://example.com/menu');
  const openArtist = () => page.evaluate("void utils.openUrl('example.com/artist')");
  equal(await openedPage(page, openArtist), 'http://example.com/artist');
  equal(await notice.count(), 0);
});

test('opens the first external page in a new window without access to the app, right after the notice', async () => {
  const { page } = app;
  // Keeps what window.open() returns, so that the test can inspect the new window from the app's
  // side. Must be added before start() loads the page.
  await page.addInitScript(`{
    const { open } = window;
    window.open = (...args) => (globalThis.opened = open(...args));
  }`);
  await start(page);
  await page.evaluate("void utils.openBrowser('example.com/menu')");
  await page.getByRole('button', { name: 'Okay' }).tap();
  await page.waitForFunction('globalThis.opened');
  // A page may read "opener" of a window even if that window shows another site.
  equal(await page.evaluate('opened.opener === null'), true);
});

// The init script makes window.open() return null, as for a blocked window, and stores the
// acceptance beforehand, so no notice comes between the tap and the page.
test('opens a page in place of the app if new windows are blocked, and still counts the booking', async () => {
  const { page, backend } = app;
  const venue = 'venue-the-blue-room';
  await changeRecord(backend, 'Entity', venue, { bookingUrl: `${backend.address}/websites/marigold-kitchen/menu` });
  // Safari also returns null if the app has loaded something since the tap.
  await page.addInitScript(`
    window.open = () => null;
    localStorage['CapacitorStorage.external-url-check'] = 'accepted';`);
  await page.goto(`/place/${venue}?user=ann`);
  const book = page.locator('entity').getByRole('button', { name: 'Book', exact: true });
  await book.waitFor();
  // The toast component must be registered before the connection is cut, as its code couldn't be
  // loaded afterwards.
  await page.waitForFunction("customElements.get('ion-toast')");
  await page.context().setOffline(true);
  await page.getByText('No Internet!').waitFor();
  await book.tap();
  await page.locator('ion-toast', { hasNotText: 'No Internet!' }).getByText("We can't detect a network.").waitFor();
  await page.context().setOffline(false);

  // Holds back the counting request until the browser has left the app, to show that the booking
  // is counted even then.
  const send = await app.holdBack('incrementCount');
  await book.tap();
  await page.waitForURL('**/websites/marigold-kitchen/menu');
  send();
  await page.goBack();
  await book.waitFor();
  equal(await page.locator('ion-modal, ion-alert, ion-loading').count(), 0);
  const counters = await storedRecords(backend, 'Counter');
  // Two taps, but a count of 1: the tap without a connection must not count.
  equal(counters.find(({ id }) => id === `entity#${venue}#booked`)?.count, 1);
});

test('opens a social media profile in the network’s app if possible, otherwise on the web', async () => {
  const { page } = app;
  const web = (url: string) => ({ name: 'Browser.open', args: [{ url, presentationStyle: 'popover' }] });
  const asked = (url: string) => ({ name: 'AppLauncher.canOpenUrl', args: [{ url }] });
  const opened = (url: string) => ({ name: 'AppLauncher.openUrl', args: [{ url }] });
  // Contains characters with a meaning in addresses. Only the link for Android's Instagram app
  // expects them escaped, as "a%3Bb%23c".
  const handle = 'a;b#c';

  // Facebook on iOS expects no canOpenUrl call, although the app counts as installed: the profile
  // goes straight to the web.
  const roads = {
    ios: [
      {
        network: 'instagram',
        installed: true,
        calls: [asked('instagram://user?username=a;b#c'), opened('instagram://user?username=a;b#c')],
      },
      { network: 'facebook', installed: true, calls: [web('https://www.facebook.com/a;b#c')] },
    ],
    android: [
      {
        network: 'instagram',
        installed: true,
        calls: [asked('com.instagram.android'), opened('https://instagram.com/_u/a%3Bb%23c/')],
      },
      {
        network: 'instagram',
        installed: false,
        calls: [asked('com.instagram.android'), web('https://www.instagram.com/a;b#c')],
      },
    ],
  };
  for (const [device, links] of Object.entries(roads)) {
    await start(page, `?device=${device}`);
    for (const { network, installed, calls } of links) {
      const answers = { 'AppLauncher.canOpenUrl': { value: installed } };
      // Empties the list before each link, so that the comparison sees the calls of this link
      // alone.
      await page.evaluate(`phoneCalls = []; phoneAnswers = ${JSON.stringify(answers)}`);
      await page.evaluate(`utils.openSocialLink('${handle}', '${network}')`);
      // Ignores analytics calls, which the app may still send after its start.
      const made = await page.evaluate('phoneCalls.filter(({ name }) => /^(AppLauncher|Browser)/.test(name))');
      deepEqual(made, calls);
    }
  }
});

test('opens web pages full-screen on iPads with iPadOS 27, where popovers stay blank', async () => {
  // The second and third case each differ from the first in one value, the version or the model,
  // and either is enough to keep the popover.
  for (const [model, iOSVersion, presentationStyle] of [
    ['iPad14,3', 270000, 'fullscreen'],
    ['iPad14,3', 260501, 'popover'],
    ['iPhone17,1', 270000, 'popover'],
  ]) {
    // Init scripts stay with their page, so a new phone keeps the model of an earlier case out of
    // the next one.
    const page = await app.newPhone();
    await page.addInitScript(`phoneAnswers = ${JSON.stringify({ 'Device.getInfo': { model, iOSVersion } })}`);
    await start(page, '?device=ios');
    await page.evaluate(`utils.openUrl('https://example.com/')`);
    const opened = await page.evaluate(`phoneCalls.findLast(({ name }) => name === 'Browser.open').args`);
    deepEqual(opened, [{ url: 'https://example.com/', presentationStyle }]);
  }
});
