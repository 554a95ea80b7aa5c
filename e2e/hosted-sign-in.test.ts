/*
 * Follows sign-ins with Google from the app to the provider's page and back, and checks that what
 * a guest was doing continues afterwards. In a browser, the provider's page replaces the app. With
 * "device=android", the app instead asks the phone to open an address, so the tests fetch that
 * address themselves and hand the resulting link back to the app. The booking tests also look into
 * the browser's storage for the text that the guest typed.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import dayjs from 'dayjs';
import type { Page } from 'playwright-core';
import { peopleAt } from '../local-backend/sign-in/provider-people.ts';
import { useApp } from './app.ts';

const phone = useApp();

async function goToGoogle(): Promise<void> {
  await phone.page.getByText('Socials').click();
  await phone.page.getByText('Continue with Google').click();
}

async function isInFirstSteps(page: Page): Promise<void> {
  await page.waitForURL('**/create-user/notifications');
  equal(await page.evaluate('store.getKey("authenticated")'), true);
  // The count does not wait, so it comes after the wait for the address: by then, a failure would
  // have had its chance to show a toast.
  equal(await page.locator('ion-toast').count(), 0, 'nothing has failed');
}

async function finishFirstSteps(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Next' }).tap();
  await page.getByRole('checkbox', { name: 'I agree' }).tap();
  await page.getByRole('button', { name: 'Finish' }).tap();
}

const button = (name: string) => phone.page.getByRole('button', { name, exact: true });

/** Fills in a booking form as a guest, and opens Google's page to sign up. */
async function bookAsGuest(query = ''): Promise<void> {
  const { page } = phone;
  // A date relative to today keeps the booking in the future whenever the test runs.
  const day = dayjs().add(3, 'day').format('YYYY-MM-DD');
  await page.goto(`/place/venue-bar-nocturne?type=booking&date=${day}${query}`);
  await button('One more').tap();
  await button('20:30').tap();
  await page.getByRole('textbox').fill('By the window');
  for (const name of ['Book', 'Request Booking', 'Sign up', 'Sign up with Google']) await button(name).tap();
}

/** Confirms the notice about leaving the app, and returns the address of the page that opens. */
async function openedAddress(): Promise<string> {
  await button('Okay').tap();
  // Calls to the phone are recorded in a global list. The call may come a moment after the tap, so
  // this polls until it is there.
  const opened = await phone.page.waitForFunction(
    `globalThis.phoneCalls?.find(({ name }) => name === 'Browser.open')?.args[0].url`,
  );
  return String(await opened.jsonValue());
}

/**
 * This is a script for the browser, not a value. Each evaluation reads both storages anew.
 */
const isTextOnPhone = `JSON.stringify({ ...localStorage, ...sessionStorage }).includes('By the window')`;

test('signs a new user in with Google, and opens the onboarding', async () => {
  const { page } = phone;
  await page.goto('/welcome');
  await goToGoogle();
  // A cancelled attempt comes first, to show that it does not get in the way of the next one.
  await page.getByText('Cancel').click();

  await goToGoogle();
  await page.getByText('Nina Fourie').click();
  await isInFirstSteps(page);
});

test("restores a guest's booking form after a sign-in with Google, even if the phone closed the app", async () => {
  const { page } = phone;
  await bookAsGuest('&device=android');
  const address = await openedAddress();
  // The new page shares the storage of the old one but not its memory, like an app that the phone
  // has closed and started again. It is created first, and the old page closes before the answer
  // arrives.
  const restarted = await page.context().newPage();
  await page.close();

  const [person] = peopleAt('Google')!;
  // The choice is added to the address in place of a tap on the provider's page. With "manual",
  // fetch does not follow the redirect, so the link back to the app can be read from its header.
  const answer = await fetch(`${address}&choice=${person.id}`, { redirect: 'manual' });
  const link = encodeURIComponent(answer.headers.get('location')!);
  // The link is itself an address with a query, so it has to be encoded to fit into one parameter.
  await restarted.goto(`/?device=android&open=${link}`);
  await isInFirstSteps(restarted);
  await finishFirstSteps(restarted);
  const form = restarted.locator('ion-modal');
  await form.getByRole('button', { name: 'Book', exact: true }).tap();
  for (const text of ['20:30', 'By the window']) await form.getByText(text).waitFor();
});

test('restores a booking if a guest cancels at Google and signs up by phone, and stores no text', async () => {
  const { page } = phone;
  await bookAsGuest();
  await page.getByText('Cancel').click();
  await page.getByRole('textbox', { name: 'Phone' }).fill('07700 900456');
  // Checked before the sign-up continues, while the booking is still waiting to be restored.
  equal(await page.evaluate(isTextOnPhone), false);
  await page.getByRole('textbox', { name: 'Phone' }).press('Enter');
  // The digits go to whatever has the focus, so the code field must have it before they are typed.
  await page.locator('ion-input-otp input:focus').waitFor();
  await page.keyboard.type('2468');
  await finishFirstSteps(page);
  const form = page.locator('ion-modal');
  await form.getByRole('button', { name: 'Book', exact: true }).tap();
  // Checks the number of people and the time, but not the typed text, which was not in storage.
  for (const text of ['3 people', '20:30']) await form.getByText(text).waitFor();
});

test('returns to the form if a guest cancels at Google on a phone, and deletes the stored text', async () => {
  const { page } = phone;
  await bookAsGuest('&device=android');
  const answer = await fetch(`${await openedAddress()}&choice=cancel`, { redirect: 'manual' });
  // On a phone, the text has to be stored meanwhile, since the app may be closed. This also proves
  // that the later check for its absence means something.
  equal(await page.evaluate(isTextOnPhone), true);
  // With "void", evaluate does not wait for the link to be handled. The next line waits for the
  // result instead.
  await page.evaluate(`void openLink('${answer.headers.get('location')}')`);
  await page.waitForFunction(`!${isTextOnPhone}`);
  await button('Request Booking').tap();
  await button('Sign up').waitFor();
});

test('opens the tickets after a guest signs up for them with Google', async () => {
  const { page } = phone;
  await page.goto('/event/event-punchlines/DEFAULT');
  for (const name of ['Get Tickets', 'Sign up', 'Sign up with Google']) {
    await page.getByRole('button', { name, exact: true }).tap();
  }
  await page.getByText('Samuel Adeyemi').click();
  await finishFirstSteps(page);
  await page.locator('buy-tickets').getByText('Stalls').waitFor();
});
