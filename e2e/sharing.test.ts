import { equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const venue = JSON.stringify({ id: 'bar', publisherId: 'owner', title: 'Zododu Bar', city: 'Cape Town' });

async function sharesOfVenue(): Promise<number> {
  const counters = await fetch(`${app.backend.address}/test/records/Counter`);
  const shared = ((await counters.json()) as { id: string; count: number }[]).find(
    ({ id }) => id === 'entity#bar#shared',
  );
  return shared?.count ?? 0;
}

test('a share is counted only when it was not refused, and its link opens what was shared', async () => {
  const { page } = app;
  await page.goto('/tabs?user=ann');
  await page.waitForFunction('globalThis.utils');
  const link = await page.evaluate<string>(`utils.generateShortLink('place', ${venue})`);
  match(link, /^http/);

  async function share(button: string): Promise<unknown> {
    const done = page.evaluate(`utils.share('Share', '', '${link}', ${venue})`);
    await page.getByRole('button', { name: button }).click();
    return done;
  }
  equal(await share('Cancel'), false);
  const counted = page.waitForResponse((response) => !!response.request().postData()?.includes('"shared"'));
  equal(await share('Copy'), true);
  await counted;
  equal(await sharesOfVenue(), 1);

  await page.goto(link);
  await page.waitForURL('**/place/bar');
});
