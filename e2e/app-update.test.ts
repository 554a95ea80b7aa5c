import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('a newer version is announced once, and its button leads to the store', async () => {
  const { page } = app;
  let announced = '11.0.1';
  await page.route('**/graphql', async (route) => {
    if (!route.request().postData()?.includes('GetZelkConfigs')) return route.fallback();
    const data = JSON.stringify({ title: 'Hello, new version' });
    return route.fulfill({ json: { data: { getZelkConfigs: { token: announced, data } } } });
  });
  await page.goto('/tabs?device=android');
  await page.waitForFunction('globalThis.utils');
  const check = () => page.evaluate('utils.checkAppCurrentVersion()');
  const prompt = page.locator('zelk-update-notification-modal');

  await check();
  equal(await prompt.count(), 0);

  announced = '11.0.10';
  const checked = check();
  await prompt.getByText('Hello, new version').waitFor();
  await prompt.getByRole('button', { name: 'Update' }).click();
  await page.getByRole('button', { name: 'Okay' }).click();
  await checked;
  await page.waitForFunction("phoneCalls.some(({ args }) => args[0]?.url?.startsWith('https://play.google.com/'))");

  await check();
  equal(await prompt.count(), 0);
});
