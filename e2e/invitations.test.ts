/*
 * Answers two invitations, one with yes and one with no, and checks that the list of events agrees
 * with the answers at once, after a restart and after a change of mind. The restart is checked in
 * two stages: while the user's data is held back, and once fresh answers have come in. The link of
 * the declined invitation is kept from the first part, because the last part needs it when the
 * event is no longer listed.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { useApp } from './app.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const listed = (title: string) => app.page.locator('my-events').getByRole('heading', { name: title, exact: true });

test('keeps the answers to an accepted and a declined invitation after a restart, and lets the user accept later', async () => {
  const { page } = app;
  // The backend's count may not start at zero, so the test compares with the count before its own
  // answers.
  const answersBefore = await app.callsOf('updateUserEvent');
  const linkTo = (userEventId: string) => `com.app.zelk://event-invite?id=${userEventId}`;
  const link = linkTo(`${ann.id}#event-the-secret-dinner`);
  // The link has its own "?" and "#", which would cut the outer address short if they were not
  // encoded.
  await page.goto(`/?user=ann&open=${encodeURIComponent(link)}`);
  await page.locator('event-invite-modal').getByText('You have been invited to The Secret Dinner').waitFor();
  await button('Details').dblclick();
  await page.waitForURL('**/my-event/*%23event-the-secret-dinner');
  await button('Count me in').dblclick();
  await page.locator('event-invitation').waitFor({ state: 'detached' });

  await page.goBack();
  await listed('The Listening Room').click();
  await page.waitForURL('**/my-event/*');
  // The last part of the path is the encoded id, in which "%23" stands for "#". The link needs it
  // decoded.
  const declined = linkTo(decodeURIComponent(page.url().split('/').at(-1)!));
  await button("I can't make it").dblclick();
  await page.waitForURL('**/tabs/tabs/account');
  await page.getByRole('button', { name: 'My Events' }).click();
  await listed('The Secret Dinner').waitFor();
  await listed('The Listening Room').waitFor({ state: 'detached' });
  // Both buttons were tapped twice, yet there must be one request per answer.
  equal(await app.callsOf('updateUserEvent'), answersBefore + 2);

  // While this answer is held back, the list must already be right.
  const answer = await app.holdBack('GetUser');
  await page.goto('/tabs/tabs/account/events');
  await listed('The Secret Dinner').waitFor();
  equal(await listed('The Listening Room').count(), 0);
  // Both waits start before the answer is released. The second one ends after the event has been
  // opened.
  const answered = [app.answerTo('userEvents'), app.answerTo('getUserEvent')];
  answer();
  await answered[0];
  await listed('The Secret Dinner').click();
  await answered[1];
  await page.getByText('Activation Details').waitFor();
  equal(await page.locator('event-invitation').count(), 0);
  await page.goBack();
  await page.locator('my-event-page').waitFor({ state: 'detached' });
  // Checked again after the fresh answers, which must not bring the declined event back.
  equal(await listed('The Listening Room').count(), 0);

  await app.loseAll('GetUser');
  await page.evaluate(`openLink('${declined}')`);
  await button('Count me in').click();
  await page.locator('event-invitation').waitFor({ state: 'detached' });
  await page.goBack();
  await listed('The Listening Room').waitFor();
});
