import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('a lost connection is told at once, and the notice goes when it returns', async () => {
  const { page } = app;
  await page.goto('/tabs');
  // What shows notices comes after the first page.
  await page.waitForFunction("customElements.get('ion-toast')");
  await page.context().setOffline(true);
  const notice = page.getByText('No Internet!');
  await notice.waitFor();
  await page.context().setOffline(false);
  await notice.waitFor({ state: 'detached', timeout: 2000 });
});

test('a lost request is not sent again, and the saved cities show in its place', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await page.getByText('Cape Town').waitFor();
  const before = await app.callsOf('listCitys');

  const trouble = { answer: 'drop', operation: 'listCitys', times: 5 };
  await fetch(`${app.backend.address}/test/next`, { method: 'POST', body: JSON.stringify(trouble) });
  const lost = page.waitForEvent('requestfailed', (request) => !!request.postData()?.includes('listCitys'));
  await page.reload();
  await lost;
  await page.getByText('Cape Town').waitFor();
  equal(await app.callsOf('listCitys'), before + 1);
});
