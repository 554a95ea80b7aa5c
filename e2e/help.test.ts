/*
 * Walks through the help pages in a browser: a guest reads an article, a phone regains its
 * connection, and a user signs in to write a message. The tests drive one shared app object. The
 * first two arrange a failed answer or a lost connection before they load the page, so that the
 * app meets the trouble with its first requests.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('shows a help article to a guest, even if its topics load only on the second try', async () => {
  const { page } = app;
  await app.troubleNext('listHelpTopics', { answer: 'error' });
  await page.goto('/help/section'); // without a chosen topic, this leads to the list of topics
  await page.getByText('Something went wrong').waitFor();
  await page.getByText('Send us a message').waitFor();
  await page.getByRole('button', { name: 'Try Again' }).tap();
  await page.getByText('Getting started').tap();

  const title = 'Can I look around without an account?';
  await page.getByText(title).tap();
  const article = page.locator('help-article-modal');
  await article.getByRole('heading', { name: title }).waitFor();
  await article.getByText('Yes. Places, events').waitFor();
  await article.getByRole('button', { name: 'Close' }).tap();
  // The modal has to be gone before the next step, or it could catch the tap on the back button
  // below it.
  await article.waitFor({ state: 'detached' });

  await page.locator('help').getByRole('button', { name: 'back' }).tap();
  await page.getByText('Select a topic').waitFor();
  await page.locator('help-main-page').getByRole('button', { name: 'back' }).tap();
  await page.waitForURL('**/tabs/tabs/account');
});

test('loads the help topics automatically once the connection returns', async () => {
  const connect = await app.startOffline();
  await app.page.goto('/help');
  await app.page.getByText('No internet has been detected!').waitFor();
  // The app must have noticed that it is offline before the connection returns. Otherwise, there
  // would be no change for it to react to.
  await app.page.waitForFunction(`store.getKey('isOffline')`);
  await connect();
  await app.page.getByText('Getting started').waitFor();
});

test('opens the message form after a guest signs in, and only once on a double tap', async () => {
  const { page } = app;
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await page.goto('/help');
  await page.getByText('Send us a message').tap();
  await app.signIn('ann');

  // Nothing is tapped after the sign-in: the form has to open by itself, to complete the tap that
  // led there.
  const message = page.locator('message');
  await message.getByText('Zelk Trovane').waitFor();
  await button('Close').tap();
  await message.waitFor({ state: 'detached' });
  await page.getByText('Send us a message').dblclick();
  await message.getByText('Hello Ann').waitFor();
  await message.getByRole('textbox').fill('Thank you for the list of terraces!');
  await button('Send').tap();
  await page.getByText('Message Sent!').waitFor();
  await message.waitFor({ state: 'detached' });
  // A second form from the double tap would still be in the document here, as another modal.
  equal(await page.locator('ion-modal').count(), 0);
});
