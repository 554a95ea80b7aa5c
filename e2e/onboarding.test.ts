/*
 * Leads a new user through the onboarding and compares what the app shows with the user records
 * that the backend holds. Each test starts from a fresh backend with Cleo signed in at the
 * notifications step, and goes on from there to the terms or, in one case, to the personal
 * details. Lost answers, errors, double taps and a dead connection are mixed in, and the stored
 * records must still come out as exactly one.
 */
import { deepEqual, equal, match } from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name });
const heading = (name: string) => app.page.getByRole('heading', { name });

// Cleo can sign in, but has no user record yet.
beforeEach(async () => {
  // Removes the record that the previous test has created, without which Cleo would no longer
  // count as a new user.
  await fetch(`${app.backend.address}/test/reset`, { method: 'POST' });
  await app.signInByPhone('+27 82 111 0003');
  await heading('Notifications').waitFor();
});

/**
 * Gives one row for each record, with the values in the order of the given fields. No record gives
 * [], and a duplicate gives a second row, so comparing with [[true]] checks the number of records
 * as well as the value.
 */
async function recordsOfCleo(...fields: string[]): Promise<unknown[][]> {
  const users = await fetch(`${app.backend.address}/test/records/User`);
  return ((await users.json()) as Record<string, unknown>[])
    .filter(({ cognitoUsername }) => cognitoUsername === 'cleo')
    .map((record) => fields.map((field) => record[field]));
}

async function acceptTerms(): Promise<void> {
  // Expects the notifications step to be open. The double tap on "Finish" below must not create a
  // second record.
  await button('Next').click();
  await app.page.getByRole('checkbox', { name: 'I agree' }).click();
  await button('Finish').dblclick();
  await app.page.waitForURL('**/tabs/tabs/discover');
}

test('creates one record when a new user accepts the terms, even if the response is lost', async () => {
  const { page } = app;
  await button('Next').dblclick();
  await button('Finish').click();
  await page.getByText('You must agree to our terms').waitFor();
  deepEqual(await recordsOfCleo('id'), []);

  // Returns to the notifications step, where acceptTerms begins.
  await page.goBack();
  await app.troubleNext('createUser', { answer: 'lost' });
  // Has to listen before the terms are accepted, as the answer may arrive before acceptTerms
  // returns. The quote after the colon means that a request with a null city doesn't count.
  const cityIsSaved = page.waitForResponse((answer) => /"city":"/.test(answer.request().postData() ?? ''));
  await acceptTerms();
  await cityIsSaved;
  deepEqual(await recordsOfCleo('email', 'phone', 'city', 'points', 'termsSigned'), [
    ['cleo@example.com', '+27821110003', 'Cape Town', 0, true],
  ]);
  // An empty list, not null: the loyalty page offers to link a card only if it knows that the user has no linked card.
  deepEqual(await page.evaluate(`store.getObject('user-linked-cards')`), []);

  // Going back after the onboarding must not lead into it again, and neither must the reload.
  await page.goBack();
  await page.waitForURL('**/discover');
  await page.reload();
  // The store doesn't exist until the app has started after the reload, hence the optional
  // chaining.
  await page.waitForFunction(`globalThis.store?.getObject('currentUser')?.lastLoggedIn`);
  match(page.url(), /discover$/);
});

test('asks a new user who has refused notifications again only in the settings', async () => {
  const { page } = app;
  const phoneSays = (receive: string) => `phoneAnswers = {
    'PushNotifications.checkPermissions': { receive: '${receive}' },
    'PushNotifications.requestPermissions': { receive: 'denied' },
  }`;
  // The init script answers "prompt" on each page load. The evaluate call below changes the answer
  // to "denied" in the running page and empties the list of calls, so the count of three starts
  // there. A reload in between would undo both.
  await page.addInitScript(phoneSays('prompt'));
  await page.goto('/create-user/notifications?device=ios');
  await button('Next').click();
  await page.getByRole('checkbox', { name: 'I agree' }).waitFor();
  await page.evaluate(`${phoneSays('denied')}; phoneCalls = []`);
  await page.goBack();
  await button('Next').click();
  await page.getByRole('checkbox', { name: 'I agree' }).click();
  await button('Finish').click();
  await page.waitForURL('**/tabs/tabs/discover');
  // The app checks the permission three times: in the onboarding, when creating the user's record, and in the tabs.
  await page.waitForFunction(
    `phoneCalls.filter(({ name }) => name === 'PushNotifications.checkPermissions').length === 3`,
  );

  await page.locator('ion-tab-button').last().click();
  await button('Settings').click();
  const question = page.locator('turn-notifications-on-modal');
  const notifications = page.getByRole('switch', { name: 'Allow Notifications' });
  // The switch shows that the settings have loaded, so the checks for no question and no request
  // don't pass too early. Turning it on is what may ask again.
  await notifications.waitFor();
  equal(await question.count(), 0);
  equal(await page.evaluate(`phoneCalls.some(({ name }) => name === 'PushNotifications.requestPermissions')`), false);
  await notifications.click();
  await question.waitFor();
});

test('shows an error when a new user finishes offline, and creates the account on the next try', async () => {
  const { page } = app;
  await button('Next').click();
  await page.getByRole('checkbox', { name: 'I agree' }).click();
  await page.route('**/graphql', (route) => route.abort());
  await button('Finish').click();
  await page.getByText('Something went wrong when creating your account.').waitFor();
  await page.unrouteAll();
  await button('Finish').click();
  await page.waitForURL('**/tabs/tabs/discover');
  // One row shows that the failed try has left no record behind.
  deepEqual(await recordsOfCleo('termsSigned'), [[true]]);
});

test('lets a new user sign out during the onboarding', async () => {
  const { page } = app;
  await button('Next').click();
  await page.getByRole('checkbox', { name: 'I agree' }).waitFor();
  await page.locator('accept-ts-and-cs-page').getByRole('button', { name: 'Sign Out' }).click();
  await page.getByRole('link', { name: 'Look around' }).click();
  await page.waitForURL('**/tabs/tabs/discover');
});

test('saves gender, birthday and details, and keeps them when the terms are accepted later', async () => {
  const { page } = app;
  const field = (name: string) => page.getByRole('textbox', { name });
  // The keys typed afterwards go to whichever element has the focus, so each step has to have
  // focused its field first.
  const focused = (step: string) => page.locator(`${step} input:focus`).waitFor();

  // Opens a step of the onboarding in the running app, without reloading the app.
  await page.evaluate(
    `history.pushState(null, '', '/create-user/gender'); dispatchEvent(new PopStateEvent('popstate'))`,
  );
  await button('Non-binary').click();

  await focused('birthday-page');
  // Typed without moving between fields: the 4 has to count as the whole day, then 12 is the month
  // and 2015 the year. The test then corrects just the year, which gives 1990-12-04.
  await page.keyboard.type('4122015');
  await button('Next').click();
  await page.getByText('You must be at least 18 years old').waitFor();
  await field('year').fill('1990');
  await button('Next').click();

  await focused('confirmation');
  await page.keyboard.type('Cleo');
  await page.keyboard.press('Enter');
  await button("Let's go").click();
  await page.locator('ion-input.wrong').getByLabel('Last Name').waitFor();
  // Goes into the last name field without a click, so it also checks that the error has moved the
  // focus there.
  await page.keyboard.type('Arends');
  await button('+').click();
  await page.getByText('(South Africa)').click();
  await button("Let's go").click();
  await page.getByText('Please enter a country code and phone number').waitFor();
  await field('Phone').fill('082 111 0009');
  // The next attempt to create the record fails, yet the form must still end in the app with one
  // record. There, the number typed as 082 111 0009 is stored with the country code in place of
  // its leading zero.
  await app.troubleNext('createUser', { answer: 'error' });
  await field('Phone').press('Enter');
  await button("Let's go").click();
  await page.waitForURL('**/tabs/tabs/discover');

  const told = ['nb', '1990-12-04', 'cleoarends', '+27821110009'];
  const read = (...more: string[]) => recordsOfCleo('gender', 'dob', 'username', 'phone', ...more);
  // The record exists before the terms are accepted. After the reload, accepting them must change
  // this same record and keep its details.
  deepEqual(await read('termsSigned'), [[...told, false]]);
  await page.reload();
  await acceptTerms();
  deepEqual(await read('termsSigned'), [[...told, true]]);
});
