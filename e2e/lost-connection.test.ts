import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

for (const [path, title] of [
  ['place/venue-salt-ember', 'Salt & Ember'],
  ['event/event-harbour-lights-festival/DEFAULT', 'Harbour Lights Festival'],
  ['zododu/list/list-regulars', 'Regulars'],
]) {
  test(`a link to ${path} waits for a connection, and fills by itself`, async () => {
    const { page } = app;
    const connect = await app.startOffline();
    await page.goto(`/${path}`);
    await page.getByText('No internet has been detected!').waitFor();
    await page.getByRole('button', { name: 'Try Again' }).click();
    await page.getByText('No internet has been detected!').waitFor();
    await page.waitForFunction(`store.getKey('isOffline')`);
    await connect();
    await page.getByRole('heading', { name: title, level: 1 }).waitFor();
    equal(await page.getByText("couldn't find").count(), 0);
  });
}
