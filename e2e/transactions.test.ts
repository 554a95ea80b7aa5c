/*
 * Drives one user's list of transactions in the browser. It expects a first page of 20 rows, lets
 * the request for the second page fail, retries it, and opens a pending row from the longer list.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const rows = () => app.page.locator('transaction-row');
const button = (name: string) => app.page.getByRole('button', { name, exact: true });

test('lists the transactions that earned or cost points page by page, and offers a retry after a failure', async () => {
  const { page } = app;
  await page.goto('/user-transactions?user=ann');
  await rows().first().waitFor();
  equal(await rows().count(), 20);

  // Must come before the scroll, because reaching the last row is what requests the second page.
  await app.troubleNext('listCardTransactionsByUser', { answer: 'error' });
  await rows().last().scrollIntoViewIfNeeded();
  await button('Try Again').waitFor();
  equal(await rows().count(), 20);
  await button('Try Again').tap();
  // Index 24 is the 25th row, so it exists only after the second page has joined the first 20.
  await rows().nth(24).waitFor();

  await rows().filter({ hasText: 'Pending' }).first().tap();
  await page.getByText('Once this transaction has been cleared').waitFor();
});
