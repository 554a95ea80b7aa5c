/*
 * Walks through the account tab and checks what the user ends up seeing. The first test follows
 * the style requested for the status bar from page to page. The second opens a booking through the
 * address that a notification leads to, then goes back step by step.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name });

test('the clock is legible on the picture of the city, below a modal and wherever the profile leads', async () => {
  const { page } = app;
  // Judges by the latest recorded call, where DARK means light text for a dark background. The
  // expected colours alternate throughout the test, so a call left over from the previous step
  // can't satisfy the next wait.
  const clockIs = (colour: 'white' | 'black') =>
    page.waitForFunction(
      `phoneCalls.findLast(({ name }) => name === 'StatusBar.setStyle')?.args[0].style ===
        '${colour === 'white' ? 'DARK' : 'LIGHT'}'`,
    );
  await page.goto('/tabs/tabs/account?user=ann&device=ios');
  await clockIs('white');
  await button('Edit profile').click();
  await clockIs('black');
  await page.evaluate('history.back()');
  await clockIs('white');
  for (const name of ['My Rewards', 'My Zelk Tickets']) {
    await button(name).click();
    await clockIs('black');
    await page.goBack();
    await clockIs('white');
  }
  await page.getByRole('tab', { name: 'Places' }).click();
  await clockIs('black');
  await page.getByRole('tab', { name: 'Profile' }).click();
  await clockIs('white');
  await button('Zelk Verified').scrollIntoViewIfNeeded();
  await clockIs('black');
});

test('a notification about a booking leads there through the profile, once', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/bookings?user=ann');
  const id = await page.waitForFunction(`globalThis.store?.getList('userBookings')?.items[0]?.id`);
  await page.goto(`/tabs/tabs/account?type=booking&id=${await id.jsonValue()}`);
  await page.locator('booking-summary').waitFor();
  await page.evaluate('history.back()');
  await page.locator('booking-summary').waitFor({ state: 'detached' });
  await page.locator('my-bookings ion-back-button').click();
  // Coming back to the profile must not open the booking again. If it did, the user couldn't reach
  // the offers from here.
  await button('My Rewards').click();
  await page.locator('my-offers').waitFor();
  equal(new URL(page.url()).pathname, '/tabs/tabs/account/offers');
});
