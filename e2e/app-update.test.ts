import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import type { Request } from 'playwright-core';
import { useApp } from './app.ts';

const app = useApp();

const isCheck = (request: Request) => Boolean(request.postData()?.includes('GetZelkConfigs'));

test('a newer version is announced once, and its button leads to the store', async () => {
  const { page } = app;
  const start = '/tabs?device=android';
  let announced = '11.0.1';
  await page.route('**/graphql', async (route) => {
    if (!isCheck(route.request())) return route.fallback();
    const data = JSON.stringify({ title: 'Hello, new version' });
    return route.fulfill({ json: { data: { getZelkConfigs: { token: announced, data } } } });
  });
  const prompt = page.locator('zelk-update-notification-modal');
  async function expectNoPrompt(): Promise<void> {
    await Promise.all([page.waitForResponse((answer) => isCheck(answer.request())), page.goto(start)]);
    await page.waitForTimeout(300);
    equal(await prompt.count(), 0);
  }

  await expectNoPrompt();

  announced = '11.0.10';
  await page.goto(start);
  await prompt.getByText('Hello, new version').waitFor();
  await prompt.getByRole('button', { name: 'Update' }).click();
  await page.getByRole('button', { name: 'Okay' }).click();
  await page.waitForFunction("phoneCalls.some(({ args }) => args[0]?.url?.startsWith('https://play.google.com/'))");

  await expectNoPrompt();
});
