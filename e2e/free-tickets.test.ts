/*
 * Claims free tickets as an impatient user on a bad connection, and counts both the tickets and
 * the calls to the backend.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name, exact: true });

test('tickets are claimed once, also when the answer gets lost, and stand among those of the user', async () => {
  const { page } = app;
  await page.goto('/event/repeat-event-the-tent-of-small-planets/REPEAT?user=ann');
  await button('Get Tickets').click();
  // Two clicks order two tickets, hence the two rows below.
  await button('One more A cushion').dblclick();
  await app.troubleNext('createEventTicket', { answer: 'lost' });
  await button('Claim tickets').dblclick();
  await button('Go to tickets').click();

  await page.waitForURL('**/tickets');
  const rows = page.locator('user-tickets ion-item', { hasText: 'The Tent of Small Planets' });
  await rows.first().waitFor();
  equal(await rows.count(), 2);
  // Neither the double click nor the lost answer may lead to a second call, which could claim
  // tickets twice.
  equal(await app.callsOf('createEventTicket'), 1);
});
