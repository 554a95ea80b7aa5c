/*
 * Links and unlinks payment cards, through the overlay form in a browser and through the phone's
 * own form on iOS. The tests compare the last digits in the list with the calls that reached the
 * backend, since a lost response or a card that appears late can make the two differ. They also
 * cover both ways from the onboarding to a linked card, and check that card data isn't kept on the
 * phone.
 */
import { deepEqual, equal, partialDeepStrictEqual } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name, exact: true });
/**
 * Reads just the last four digits of each card, in the order of the list.
 */
const numbers = () => app.page.locator('user-linked-card li b').allTextContents();
const form = () => app.page.locator('.fidel-overlay');

/**
 * Expects the form to be open already. Whether the card is accepted depends on its number.
 */
async function fillIn(number: string): Promise<void> {
  await form().getByLabel('Card number').fill(number);
  await form().getByLabel('Expiry date').fill('1230');
  await form().getByRole('checkbox').check();
  await form().getByRole('button', { name: 'Link Card' }).click();
}

test('reports a refused card, links another one, and unlinks it even if the response is lost', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account?user=ann');
  await page.getByText('Loyalty Points').waitFor();
  // Opens the page in the running app, without reloading the app.
  await page.evaluate(
    `history.pushState(null, '', '/user-linked-cards'); dispatchEvent(new PopStateEvent('popstate'))`,
  );
  await button('Add New Card').dblclick();
  await form().waitFor();
  // The back navigation must close the form only, as the button for a new card is needed again on
  // the same page.
  await page.evaluate('history.back()');
  await form().waitFor({ state: 'detached' });

  await button('Add New Card').click();
  // The test form refuses this number. The refusal closes the form, so the next attempt opens it
  // afresh.
  await fillIn('4000 0000 0000 0002');
  await page.getByText('Card Link Error').waitFor();
  await button('Add New Card').click();
  await fillIn('4000 0000 0000 1881');
  await page.getByText('Card Linked').waitFor();
  deepEqual(await numbers(), ['4242', '5100', '1881']);

  await app.troubleNext('fidelRemoveUserCard', { answer: 'lost' });
  await button('Unlink card ending 1881').click();
  await button('Cancel').click();
  await page.locator('ion-alert').waitFor({ state: 'detached' });
  await button('Unlink card ending 1881').click();
  // Neither the cancelled attempt nor the open question may have sent anything; only OK does.
  equal(await app.callsOf('fidelRemoveUserCard'), 0);
  await button('OK').click();
  // The backend may list a new card late, so its absence doesn't prove yet that it was unlinked.
  await page.getByText('No answer yet. If it has worked, it leaves your list.').waitFor();
  // The card stays listed because the app can't tell yet whether it was unlinked. After the
  // reload, the list comes from the backend and lacks it.
  deepEqual(await numbers(), ['4242', '5100', '1881']);
  await page.reload();
  await button('Unlink card ending 4242').waitFor();
  deepEqual(await numbers(), ['4242', '5100']);
});

test('never stores the linked cards on the phone, and retries after they fail to load', async () => {
  const { page } = app;
  // The count is taken beforehand, so the test can tell that opening the page reads the user
  // exactly once.
  const reads = await app.callsOf('getUser');
  await page.goto('/user-linked-cards?user=ann');
  await button('Unlink card ending 4242').waitFor();
  equal(await app.callsOf('getUser'), reads + 1);
  // With every request failing, cards could appear only from storage. The page has to offer a
  // retry instead.
  await page.route('**/graphql', (route) => route.abort());
  await page.goto('/user-linked-cards');
  await button('Try Again').waitFor();
  equal(await page.evaluate(`JSON.stringify(localStorage).includes('4242')`), false);
  await page.unroute('**/graphql');
  await app.tryAgain(button('Unlink card ending 4242'));
});

test("links a card with the phone's own form in the onboarding, then opens the app", async () => {
  const { page } = app;
  await page.goto('/create-user/add-card?user=ann&device=ios');
  await button('Link My Card').click();
  await page.waitForFunction(`phoneCalls.some(({ name }) => name === 'FidelCardPlugin.present')`);
  // In the first attempt, the user has closed the form without a card. The second attempt links a card.
  await page.evaluate(
    `phoneAnswers = { 'FidelCardPlugin.present': { id: 'new', scheme: 'amex', lastNumbers: '1005' } }`,
  );
  await button('Link My Card').click();
  await page.waitForURL('**/tabs/tabs/discover');
  await page.getByText('Card Linked').waitFor();
  await page.getByText('Card Processing').waitFor();
  // Takes the first call, so the form must get the user's data from the first attempt on.
  const [{ args }] = await page.evaluate<{ args: unknown[] }[]>(
    `phoneCalls.filter(({ name }) => name === 'FidelCardPlugin.present')`,
  );
  // Compares only the listed properties; the form may receive others as well.
  partialDeepStrictEqual(args[0], { id: 'zelk-trovane-user-id', cognitoUsername: 'ann', env: 'dev', gender: 'f' });
});

test('opens the card form after the onboarding for a user who signed up to link a card', async () => {
  const { page } = app;
  await page.goto('/link-card');
  await button('Link a Card').click();
  await app.signIn('dora');
  await button('Next').click();
  await page.getByRole('checkbox', { name: 'I agree' }).click();
  await button('Finish').click();
  await page.waitForURL('**/tabs/tabs/discover');
  // Nothing is tapped after the onboarding: the form has to open by itself, because the user came
  // to link a card.
  await fillIn('4000 0000 0000 1881');
  await page.waitForURL('**/user-linked-cards');
  await page.getByText('Card Linked').waitFor();
});
