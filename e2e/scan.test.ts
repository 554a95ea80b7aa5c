/*
 * Runs the app's code scanner with a simulated camera. `openScanner` leaves the scan unanswered
 * until `read` passes it a code, so a test decides whether the result comes while the scanner is
 * open or after it has closed. The page's `phoneAnswers` sets what the phone replies, and
 * `phoneCalls` records what the app asked of it. Both belong to the loaded page, so the answers
 * are set after `goto`.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

/** Opens the scanner, and lets the camera read the code if one is given. */
async function openScanner(code?: string, format?: string): Promise<void> {
  const { page } = app;
  // The promise hands its `resolve` to the page's global `read`. It must be in place before the
  // tap that starts the scan. A later opening replaces both, so `read` then answers the newer
  // scan.
  await page.evaluate(`phoneAnswers = { 'Scanner.scan': new Promise((resolve) => (globalThis.read = resolve)) }`);
  await page.locator('search-bar').getByRole('button', { name: 'Scan' }).click();
  await page.locator('body.scanner-active').waitFor();
  if (code) await read(code, format);
}

/**
 * Calls the page's own `read`, not this function. The content is pasted between single quotes, so
 * it must not contain one.
 */
const read = (content: string, format = 'QR_CODE') =>
  app.page.evaluate(`read({ content: '${content}', format: '${format}' })`);
const path = () => new URL(app.page.url()).pathname;

test('opens a scanned link, asks about other codes, and ignores a scan after the user has left', async () => {
  const { page } = app;
  const scanPage = page.locator('qr-scan-page');
  await page.goto('/tabs?user=ann&device=ios');

  await openScanner();
  await page.getByText('Zelk Your QR code').waitFor();
  equal(await page.locator('ion-tab-bar').isVisible(), false);
  await app.clockIs('white');
  await page.getByRole('button', { name: 'Back' }).click();
  await scanPage.waitFor({ state: 'detached' });
  await app.clockIs('black');
  // This answers the first scan, whose page is already gone. An event opened by it would show in
  // the path checked further down.
  await read('com.app.zelk://event?id=event-oyster-hour');

  // A code in another format than QR leaves the scanner open, so the test has to go back itself.
  await openScanner('boarding pass', 'PDF_417');
  await scanPage.locator('ion-back-button').click();
  await scanPage.waitFor({ state: 'detached' });

  await openScanner('https://example.com/menu');
  await page.locator('ion-alert').getByText('example.com').waitFor();
  equal(path(), '/tabs/tabs/discover');
  await page.getByRole('button', { name: 'Cancel' }).click();

  await openScanner('Table 12');
  await page.locator('ion-alert').getByRole('button', { name: 'Copy' }).click();
  await page.waitForFunction(`phoneCalls.some(({ args }) => args[0]?.string === 'Table 12')`);

  await openScanner('com.app.zelk://points?points=5');
  await page.getByText('You were sent Zelk Points').waitFor();
  equal(path(), '/tabs/tabs/discover');
  await page.getByRole('button', { name: 'Close' }).click();

  await openScanner('com.app.zelk://event?id=event-oyster-hour');
  await page.getByRole('heading', { name: 'Oyster Hour' }).waitFor();
  await page.locator('event ion-content ion-back-button').click();
  await scanPage.waitFor({ state: 'detached' });
  equal(path(), '/tabs/tabs/discover');

  // The expressions run in the page, whose records go back to its one `goto`. Comparing the counts
  // shows that no scan was left running, without fixing how many the app starts.
  const started = 'phoneCalls.filter(({ name }) => name === "Scanner.scan").length';
  const stopped = 'phoneCalls.filter(({ name }) => name === "Scanner.stop").length';
  equal(await page.evaluate(stopped), await page.evaluate(started));
});

test('returns to the previous page and offers the settings if the user has refused the camera', async () => {
  const { page } = app;
  await page.goto('/tabs?user=ann&device=android');
  await page.evaluate(`phoneAnswers = { 'Scanner.requestPermission': false }`);
  await page.locator('search-bar').getByRole('button', { name: 'Scan' }).click();
  await page.getByRole('button', { name: 'Open Settings' }).waitFor();
  equal(path(), '/tabs/tabs/discover');
});

test('explains how to get a loyalty card to a user who scans the code of a business without having one', async () => {
  const { page } = app;
  // The first business has a card that the user doesn't own yet, and the second has none to offer,
  // so the two lead to different messages.
  const [missing, removed] = ['publisher-quiet-nights', 'business-saffron-row'];
  await page.goto('/tabs?user=ann&device=ios');
  for (const key of ['loyalty-card', 'subscribe-to-loyalty']) {
    await openScanner(`com.app.zelk://${key}?id=${removed}&subscribe-to-loyalty=true`);
    await page.getByText("This loyalty card doesn't exist!").waitFor();
    await page.locator('qr-scan-page').waitFor({ state: 'detached' });

    await openScanner(`com.app.zelk://${key}?id=${missing}&subscribe-to-loyalty=true`);
    await page.getByText('As soon as you spend in a Zelk Trovane reward partner venue').waitFor();
    await page.getByRole('button', { name: 'Go', exact: true }).click();
    await page.waitForURL('**/loyalty');
    await page.locator('loyalty ion-back-button').click();
    await page.waitForURL('**/tabs/tabs/*');
    equal(await page.locator('ion-modal').count(), 0);
  }
});
