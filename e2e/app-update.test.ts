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

  announced = '11.0.1';
  await checkAgain();
});

test('reports a script that fails to load in a browser, and offers a reload if a new version is deployed', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await page.waitForFunction("customElements.get('ion-toast')");
  await page.route('**/*.js', (route) => route.fulfill({ status: 404 }));
  await app.openModal('message');
  await page.getByText("This part of the app couldn't be loaded.").waitFor();

  await page.route(new URL('/', page.url()).href, async (route) => {
    const start = await (await route.fetch()).text();
    return route.fulfill({ contentType: 'text/html', body: start.replace('"main.js"', '"main-next.js"') });
  });
  await app.openModal('message');
  const reload = page.getByRole('button', { name: 'Reload' });
  await reload.waitFor();
  await page.unrouteAll();
  await Promise.all([page.waitForEvent('load'), reload.click()]);
  await app.openModal('message');
  await page.locator('message textarea').waitFor();
});
