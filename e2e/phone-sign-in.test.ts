/*
 * Walks through the sign-in by phone number: enter a number, receive a code, type it, and land
 * where the user wanted to go. The small helpers find the fields on the current page, typeCode()
 * enters a code, and codesAskedFor() counts the requests for a code, which shows whether the app
 * asks too often. Several tests make a request fail with troubleNext(), which has to be called
 * before the step that sends the request. The code 2468 is accepted throughout, and 1111 serves as
 * a wrong one.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import dayjs from 'dayjs';
import { useApp } from './app.ts';

const app = useApp();

/**
 * These helpers are functions because they must read app.page at the time of use: after
 * newPhone(), they have to find the fields on the new page.
 */
const number = () => app.page.getByRole('textbox', { name: 'Phone' });
const country = () => app.page.locator('zelk-sms-login [aria-haspopup]');
const code = () => app.page.getByRole('textbox', { name: 'Input 1 of 4' });
const signedIn = () => app.page.waitForURL('**/tabs/tabs/discover');

/**
 * The count includes requests from before a test's own steps, so tests compare it with an earlier
 * value.
 */
const codesAskedFor = () => app.callsOf('InitiateAuth');

/**
 * Types on the keyboard instead of filling a field, since the code is spread over four inputs. The
 * keys go to whatever has the focus, hence the wait for it.
 */
async function typeCode(text: string): Promise<void> {
  await code().waitFor();
  // The code field gets the focus automatically.
  await app.page.waitForFunction(`document.activeElement.closest('ion-input-otp')`);
  await app.page.keyboard.type(text);
}

test('signs up a new user by phone number, from the intro slides to the Discover tab', async () => {
  const page = await app.newPhone({ timezoneId: 'Europe/London' });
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
  // The time zone leads to the country code +44, which replaces the leading 0 of 07700 900123.
  equal(await page.evaluate(`store.getObject('currentUser').phone`), '+447700900123');
});

test('signs in by phone number after a wrong number, a wrong code and a failed request', async () => {
  const { page } = app;
  const before = await codesAskedFor();
  await page.goto('/welcome');
  await country().click();
  await page.getByPlaceholder('Search').fill('south af');
  await page.getByRole('button', { name: '+27 (South Africa)' }).click();
  // The list of countries must be gone before the test goes on with the number field beneath it.
  await page.locator('country-code-modal').waitFor({ state: 'detached' });
  // Too short for a South African number, so the app must complain without asking for a code.
  await number().fill('082 11');
  await number().press('Enter');
  await page.getByText('Please check you have entered your phone number correctly').waitFor();
  await number().fill('082 111 0001');
  await number().press('Enter');
  await page.getByText('+27 82 111 0001').waitFor();
  await typeCode('1111');
  await page.getByText('Please use your most recently received code.').waitFor();
  equal(await page.getByRole('link', { name: 'Look around' }).count(), 0);

  await page.getByRole('button', { name: 'Try again' }).click();
  // The number stays filled in, without its leading 0, because the country code is shown
  // separately.
  equal(await number().inputValue(), '821110001');
  // Only the complete number has led to a request, neither the short number nor the wrong code.
  equal(await codesAskedFor(), before + 1);

  await app.troubleNext('InitiateAuth', { answer: 'error' });
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByText("Our service can't be reached right now.").waitFor();
  // A double click must ask for one code only.
  await page.getByRole('button', { name: 'Next' }).dblclick();
  await typeCode('2468');
  await signedIn();
  // The three requests are the first one, the failed one and a single one for the double click.
  equal(await codesAskedFor(), before + 3);
});

test('signs a guest in on a venue’s page, and shows a connection error for a code entered offline', async () => {
  const { page } = app;
  const sheet = page.locator('app-signup');
  await page.goto('/place/venue-the-blue-room');
  await page.locator('entity .top-row').getByRole('button', { name: 'Follow' }).click();
  await sheet.getByRole('button', { name: 'Login' }).click();
  await sheet.getByRole('button', { name: 'Login with Phone' }).click();
  await number().fill('+27 82 111 0001');
  await number().press('Enter');
  await code().waitFor();
  // The app must already be watching the connection when it is cut.
  await page.waitForFunction(`store.getKey('isOffline') === false`);
  await page.context().setOffline(true);
  await typeCode('2468');
  await page.getByText("Internet can't be found.").waitFor();
  // A lost connection must not be reported as a wrong code. The same code then works once the
  // connection is back.
  equal(await page.getByText('Invalid Code').count(), 0);
  await page.context().setOffline(false);
  await typeCode('2468');
  await sheet.waitFor({ state: 'detached' });
  // The tap on "Follow" that led to the sign-up takes effect after it, without a second tap.
  await page.locator('.top-row [aria-label=Follow][aria-pressed=true]').waitFor();
  equal(new URL(page.url()).pathname, '/place/venue-the-blue-room');
});

test('returns to the chosen table after a sign-up, even if the app restarted before the code was entered', async () => {
  const { page } = app;
  // Looks at "restarted" on each call, so the same helper works on the first page and, after the
  // reassignment below, on the second.
  const button = (name: string) => restarted.getByRole('button', { name, exact: true });
  // Counted from today, so that the booking always lies in the future.
  const day = dayjs().add(3, 'day').format('YYYY-MM-DD');
  let restarted = page;
  await page.goto(`/place/venue-the-blue-room?device=ios&type=booking&guests=3&date=${day}&time=20:30`);
  await button('Search').tap();
  // Differs from the 20:30 in the address, so the last check can tell the user's choice from the
  // original search.
  await button('8:15 pm').tap();
  await page.locator('booking-system-modal').getByRole('button', { name: 'Book' }).tap();
  for (const name of ['Sign up', 'Sign up with Phone']) await button(name).tap();
  await number().fill('07700 900789');
  await number().press('Enter');
  await code().waitFor();
  // A new page in the same context shares localStorage with the old one but gets a sessionStorage
  // of its own, much like an app that was closed and started again.
  restarted = await page.context().newPage();
  await page.close();

  await restarted.goto('/welcome?device=ios');
  // The number is already filled in, so Enter is enough to go on. The helpers above aren't used
  // here, as they look at app.page and not at this second page.
  await restarted.getByRole('textbox', { name: 'Phone' }).press('Enter');
  await restarted.locator('ion-input-otp input:focus').waitFor();
  await restarted.keyboard.type('2468');
  await button('Next').tap();
  await restarted.getByRole('checkbox', { name: 'I agree' }).tap();
  await button('Finish').tap();
  const form = restarted.locator('booking-system-modal');
  await form.getByText('3 people').waitFor();
  await form.locator('[aria-pressed=true]', { hasText: '8:15 pm' }).waitFor();
});

test('fills in the last phone number and its country code', async () => {
  const { page } = app;
  await page.goto('/welcome');
  // The prefix 00 has to be understood like a plus sign: 0027 becomes the country +27, and
  // 821110001 remains as the number.
  await number().fill('0027 82 111 0001');
  await number().press('Enter');
  await code().waitFor();
  await page.reload();
  await country().getByText('+27').waitFor();
  equal(await number().inputValue(), '821110001');
});

test('sends a visitor’s code to the country of the phone’s language if the number isn’t valid in the local one', async () => {
  // The time zone stands for the place, South Africa, and the locale for the phone's home country,
  // Great Britain.
  const page = await app.newPhone({ timezoneId: 'Africa/Johannesburg', locale: 'en-GB' });
  await page.goto('/welcome');
  await country().getByText('+27').waitFor();
  await number().fill('07911 123456');
  await page.getByRole('button', { name: 'Next' }).dblclick();
  await page.getByText('+44 7911 123456').waitFor();
  await page.getByRole('button', { name: 'Try again' }).click();
  // The first round ends with a South African number typed but not sent. After the reload in the
  // second round, the British number must be back, since it is the last one that a code was sent
  // to.
  for (const isRestarted of [false, true]) {
    if (isRestarted) await page.reload();
    await country().getByText('+44').waitFor();
    equal(await number().inputValue(), '7911123456');
    await number().fill('082 111 0001');
    await country().getByText('+27').waitFor();
  }

  // A country that the user picks by hand wins: the number is kept under +27, although it would be
  // valid under +44.
  await number().fill('07911 123456');
  await country().click();
  await page.getByRole('button', { name: '+27 (South Africa)' }).click();
  await page.locator('country-code-modal').waitFor({ state: 'detached' });
  await number().press('Enter');
  await page.getByText('+27 7911123456').waitFor();
});

test('offers a retry on the welcome page if the user record fails to load', async () => {
  const { page } = app;
  await page.goto('/welcome?invitedBy=somebody');
  await number().fill('+27 82 111 0001');
  await number().press('Enter');
  // Ordered before the code is typed, because the app loads the user record right after the
  // sign-in.
  await app.troubleNext('getUser', { answer: 'error' });
  await typeCode('2468');
  await page.getByRole('button', { name: 'Try Again' }).click();
  await signedIn();
  equal(await page.evaluate(`localStorage.getItem('invitedBy')`), 'somebody');
});

test('sends a new code if the response to a correct one is lost', async () => {
  const { page } = app;
  await page.goto('/welcome');
  await number().fill('+27 82 111 0001');
  await number().press('Enter');
  await code().waitFor();
  // Taken once the code field is there, so the request for the first code is already included.
  const before = await codesAskedFor();
  await app.troubleNext('RespondToAuthChallenge', { answer: 'lost' });
  await typeCode('2468');
  await page.getByText('Please use your most recently received code.').waitFor();
  // The app must have asked for the second code by itself, and just once.
  equal(await codesAskedFor(), before + 1);
  await typeCode('2468');
  await signedIn();
});
