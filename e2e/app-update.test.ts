/*
 * Checks the prompt for a new version by replacing the backend's answer to `GetZelkConfigs`. The
 * route reads `announced` at each request, so the test can announce another version without
 * reloading the page.
 */
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('announces a new version once, and opens the store from its button', async () => {
  const { page } = app;
  let announced = '11.0.10';
  await page.route('**/graphql', async (route) => {
    if (!route.request().postData()?.includes('GetZelkConfigs')) return route.fallback();
    const data = JSON.stringify({ title: 'Hello, new version' });
    return route.fulfill({ json: { data: { getZelkConfigs: { token: announced, data } } } });
  });
  // Checks for a new version. Resolves once the user has answered the prompt to update, or at once if no prompt opens.
  const checkAgain = () => page.waitForFunction('utils.checkAppCurrentVersion().then(() => true)');

  await page.goto('/tabs?device=android&user=ann');
  const prompt = page.locator('zelk-update-notification-modal');
  await prompt.getByText('Hello, new version').waitFor();
  await prompt.getByRole('button', { name: 'Update' }).click();
  await page.getByRole('button', { name: 'Okay' }).click();
  await page.waitForFunction("phoneCalls.some(({ args }) => args[0]?.url?.startsWith('https://play.google.com/'))");
  await checkAgain();

  // A lower version than the one announced before must not open the prompt either. If it did,
  // `checkAgain` would wait for the user's answer until it timed out.
  announced = '11.0.1';
  await checkAgain();
});
