/*
 * Signs users up and in by e-mail through the sheet and checks the messages, the page they end on
 * and what the backend recorded. The sheet opens from the heart of a place page, from the welcome
 * page or directly through `openModal`, where view 2 is the login. The helpers look inside the
 * sheet, except `toast` and `heart`, which belong to the page around it. `askService` goes past
 * the app and talks to the sign-in service itself, for accounts that the sheet could not create.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';
import { doubleTap } from './touch.ts';

const app = useApp();

const sheet = () => app.page.locator('app-signup');
const button = (name: string) => sheet().getByRole('button', { name, exact: true });
const field = (label: string) => sheet().getByLabel(label, { exact: true });
const toast = (text: string) => app.page.locator('ion-toast').getByText(text);
const heart = () => app.page.locator('entity .top-row').getByRole('button', { name: 'Follow' });

async function askService(operation: string, input: object): Promise<void> {
  // The service has a single address for all its operations, and this header names the one that is
  // wanted.
  const headers = { 'x-amz-target': `AWSCognitoIdentityProviderService.${operation}` };
  await fetch(`${app.backend.address}/idp`, { method: 'POST', headers, body: JSON.stringify(input) });
}

test('signs up a new e-mail address with its code, and opens the onboarding', async () => {
  const { page } = app;
  await page.goto('/place/venue-kettle-crane');
  await heart().click();
  await sheet().getByText('Unlock Zelk Potential').waitFor();
  // The first tap replaces the view, and the second must not set off the Google button that
  // appears with it. The next step would fail if it did, as it needs the same view.
  await doubleTap(button('Sign up'), button('Sign up with Google'));
  await button('Sign up with Email').click();
  await field('Email').fill('Nino@example.com');
  await field('Password').fill('lemon-tree');
  await button('Sign up').click();
  // The account gets the address in small letters, yet going back must show it as it was typed.
  await sheet().getByText('nino@example.com').waitFor();
  await button('Back').click();
  equal(await field('Email').inputValue(), 'Nino@example.com');
  await field('Email').fill('Nina@example.com');

  // The backend creates the account, but the response is lost, and the app retries.
  await app.troubleNext('SignUp', { answer: 'lost' });
  await button('Sign up').click();
  await sheet().getByText('nina@example.com').waitFor();

  await field('Enter the confirmation code...').fill('1357');
  await button('Sign up').click();
  await toast('Invalid verification code').waitFor();
  await field('Enter the confirmation code...').fill('2468');
  await button('Sign up').click();
  await page.waitForURL('**/create-user/notifications');
  equal(await sheet().count(), 0);
});

test('signs in with a new password after "Forgot your password?"', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/discover');
  await app.openModal('app-signup', { view: 2 });
  await field('Email').fill('Ann@example.com');
  await field('Password').fill('not-her-own');
  // Checks that no field counts as invalid before the login has been tried.
  equal(await sheet().locator('input:invalid').count(), 0, 'a screen reader would say so');
  const before = await app.callsOf('InitiateAuth');
  await button('Login').dblclick();
  await toast('Incorrect email or password').waitFor();
  // The double click may send only one login.
  equal(await app.callsOf('InitiateAuth'), before + 1);

  await button('Forgot your password?').click();
  await field('Enter the confirmation code...').fill('2468');
  await field('Set new password').fill('zelk-demo');
  await field('Confirm new password').fill('zelk-dome');
  // Passwords that differ are reported without losing the code or the first password, so only the
  // confirmation is filled in again below.
  await button('Set New Password').click();
  await toast('Your passwords do not match!').waitFor();
  await field('Confirm new password').fill('zelk-demo');
  await button('Set New Password').click();

  await field('Password').fill('zelk-demo');
  // The reset returns to the login with the address still as the user typed it.
  equal(await field('Email').inputValue(), 'Ann@example.com');
  await button('Login').click();
  await page.waitForFunction('globalThis.answer === true');
  await page.waitForFunction(`store.getObject('currentUser')?.firstName === 'Ann'`);
});

test('resets the password of a user who never confirmed their e-mail address', async () => {
  const { page } = app;
  await page.goto('/welcome');
  await page.getByRole('button', { name: 'Continue with Email' }).click();
  await field('Email').fill('eve@example.com');
  await button('Forgot your password?').click();
  // An unconfirmed address takes two codes: this one confirms it and leads on through "Next", and
  // the one further down permits the new password.
  await field('Enter the confirmation code...').fill('2468');
  await button('Next').click();
  await field('Set new password').fill('lemon-tree');
  await field('Enter the confirmation code...').fill('2468');
  await field('Confirm new password').fill('lemon-tree');
  await button('Set New Password').click();
  await field('Password').fill('lemon-tree');
  await button('Login').click();
  await page.waitForURL('**/create-user/notifications');
});

test('finds an older account whose e-mail address begins with a capital', async () => {
  const Username = 'Zoe@example.com';
  // Created through the service, because the sheet turns addresses into small letters and could
  // not produce the capital Z.
  await askService('SignUp', { Username, Password: 'forgotten', UserAttributes: [{ Name: 'email', Value: Username }] });
  // Confirms the account too, so that the reset below asks for one code, unlike that of an
  // unconfirmed user.
  await askService('ConfirmSignUp', { Username, ConfirmationCode: '2468' });
  await app.page.goto('/tabs/tabs/discover');
  await app.openModal('app-signup', { view: 2 });
  await field('Email').fill('zoe@example.com');
  await button('Forgot your password?').click();
  await field('Enter the confirmation code...').fill('2468');
  await field('Set new password').fill('lemon-tree');
  await field('Confirm new password').fill('lemon-tree');
  await button('Set New Password').click();
  await field('Password').fill('lemon-tree');
  await button('Login').click();
  await app.page.waitForURL('**/create-user/notifications');
});

test('follows the venue after a guest taps the heart and signs in, unless the user already does', async () => {
  for (const id of ['venue-the-blue-room', 'venue-kettle-crane']) {
    // A new phone for each venue, because the sign-in of the first round would otherwise carry
    // over and the heart would no longer ask for one.
    const page = await app.newPhone();
    await page.goto(`/place/${id}`);
    // The second click must neither open another sheet nor undo the follow that waits for the
    // sign-in.
    await heart().dblclick();
    await app.signIn('ann');
    await page.locator('.top-row [aria-label=Follow][aria-pressed=true]').waitFor();
    await sheet().waitFor({ state: 'detached' });
    equal(new URL(page.url()).pathname, `/place/${id}`);
    const follows = await storedRecords(app.backend, 'Subscriber');
    // Exactly one record may link the user and the venue. Following again where Ann already does
    // would make it two, and taking the heart as a switch would leave none.
    equal(follows.filter(({ entityId, userId }) => entityId === id && userId === ann.id).length, 1);
  }
});

test('ignores the result of a login whose sheet was closed', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/discover');
  await app.openModal('app-signup', { view: 2 });
  await field('Email').fill('ben@example.com');
  await field('Password').fill('not-his-own');
  // Holds back the login's answer until the test resolves it, which fixes the order: the sheet
  // closes first, and the answer comes after.
  const closed = Promise.withResolvers<void>();
  await page.route('**/idp**', (route) => closed.promise.then(() => route.continue()));
  const answered = page.waitForResponse((response) => response.url().includes('/idp'));
  await button('Login').click();
  await button('Close').click();
  await sheet().waitFor({ state: 'detached' });
  closed.resolve();
  await answered;
  await app.openModal('app-signup', { view: 2 });
  // The empty address triggers a message of its own. Once that is visible, an error from the
  // abandoned login would have had its chance to appear, so the count below means something.
  await button('Forgot your password?').click();
  await toast('Enter your email first!').waitFor();
  equal(await toast('Incorrect email or password').count(), 0);
});
