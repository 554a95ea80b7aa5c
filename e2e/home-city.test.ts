/*
 * Checks that a failed save of the home city leaves the user's choice in the open selector, and
 * that another tap on "Done" saves it. The test records the cities in outgoing requests, and
 * compares them at the end with the saves that were needed.
 */
import { deepEqual } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('a home city that could not be saved stays chosen, and is saved with the next try', async () => {
  const { page } = app;
  const sent: string[] = [];
  page.on('request', (request) => {
    // Requests without a body or without a city in the update give undefined here, and are not
    // recorded.
    const city = /updateUser\(.*"city":"(.+?)"/.exec(request.postData() ?? '')?.[1];
    if (city) sent.push(city);
  });
  const done = page.locator('user-city-selector').getByRole('button', { name: 'Done' });
  const open = (selected: string) => app.openModal('user-city-selector', { selected }, 'large-overlay-modal');
  // The modal's result is read from a global variable in the page.
  const closedWith = (city: string) => page.waitForFunction(`globalThis.answer === '${city}'`);
  const homeIn = (city: string) =>
    page.waitForFunction(`globalThis.store?.getObject('currentUser')?.city === '${city}'`);

  await page.goto('/tabs?user=ann');
  await homeIn('Cape Town');
  await open('Cape Town');
  await page.getByRole('button', { name: 'Dubai' }).click();
  await app.troubleNext('updateUser', { answer: 'error' });
  await done.click();
  await page.getByText("We couldn't save your changes.").waitFor();
  // After the failure, the app must still hold the old city: the new one is a choice, not yet a
  // fact.
  await homeIn('Cape Town');

  await done.dblclick();
  await closedWith('Dubai');
  await page.reload();
  await homeIn('Dubai');

  // Whoever keeps the city has nothing to save.
  await open('Dubai');
  await done.click();
  await closedWith('Dubai');
  // One request failed and one succeeded. Neither the double tap nor the unchanged city may add a
  // third.
  deepEqual(sent, ['Dubai', 'Dubai']);
});
