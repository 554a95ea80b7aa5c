import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const number = () => app.page.getByRole('textbox', { name: 'Phone' });
const country = () => app.page.locator('zelk-sms-login [aria-haspopup]');
const code = () => app.page.getByRole('textbox', { name: 'Input 1 of 4' });
const signedIn = () => app.page.waitForURL('**/tabs/tabs/discover');

const codesAskedFor = () => app.callsOf('InitiateAuth');

async function typeCode(text: string): Promise<void> {
  await code().waitFor();
  // The field for the code takes the focus by itself.
  await app.page.waitForFunction(`document.activeElement.closest('ion-input-otp')`);
  await app.page.keyboard.type(text);
}

test('a new user gets from the slides to the cities by phone', async () => {
  const { page } = app;
  await page.goto('/');
  await page.getByRole('button', { name: 'Skip' }).click();
  await number().fill('07700 900123');
  await number().press('Enter');
  await typeCode('2468');
  await page.getByRole('heading', { name: 'Notifications' }).waitFor();
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('checkbox', { name: 'I agree' }).click();
  await page.getByRole('button', { name: 'Finish' }).click();
  await signedIn();
  equal(await page.evaluate(`store.getObject('currentUser').phone`), '+447700900123');
});

test('a phone number and its code lead into the app, whatever goes wrong on the way', async () => {
  const { page } = app;
  const before = await codesAskedFor();
  await page.goto('/welcome');
  await country().click();
  await page.getByPlaceholder('Search').fill('south af');
  await page.getByRole('button', { name: '+27 (South Africa)' }).click();
  await page.locator('country-code-modal').waitFor({ state: 'detached' });
  await number().fill('082 111 0001');
  await number().press('Enter');
  await typeCode('1111');
  await page.getByText('Please use your most recently received code.').waitFor();
  equal(await page.getByRole('link', { name: 'Look around' }).count(), 0);

  await page.getByRole('button', { name: 'Try again' }).click();
  equal(await number().inputValue(), '821110001');
  equal(await codesAskedFor(), before + 1);

  await app.troubleNext('InitiateAuth', { answer: 'error' });
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByText('There was an issue logging you in').waitFor();
  await page.getByRole('button', { name: 'Next' }).dblclick();
  await typeCode('2468');
  await signedIn();
  equal(await codesAskedFor(), before + 3);
});

test('the number that signed in last comes back with its country', async () => {
  const { page } = app;
  await page.goto('/welcome');
  await number().fill('0027 82 111 0001');
  await number().press('Enter');
  await code().waitFor();
  await page.reload();
  await country().getByText('+27').waitFor();
  equal(await number().inputValue(), '821110001');
});

test('without the record the welcome page offers another try, and then moves on', async () => {
  const { page } = app;
  await page.goto('/welcome?invitedBy=somebody');
  await number().fill('+27 82 111 0001');
  await number().press('Enter');
  await app.troubleNext('getUser', { answer: 'error' });
  await typeCode('2468');
  await page.getByRole('button', { name: 'Try Again' }).click();
  await signedIn();
  equal(await page.evaluate(`localStorage.getItem('invitedBy')`), 'somebody');
});

test('a right code whose answer gets lost is followed by a new one', async () => {
  const { page } = app;
  await page.goto('/welcome');
  await number().fill('+27 82 111 0001');
  await number().press('Enter');
  await code().waitFor();
  const before = await codesAskedFor();
  await app.troubleNext('RespondToAuthChallenge', { answer: 'lost' });
  await typeCode('2468');
  await page.getByText('Please use your most recently received code.').waitFor();
  equal(await codesAskedFor(), before + 1);
  await typeCode('2468');
  await signedIn();
});
