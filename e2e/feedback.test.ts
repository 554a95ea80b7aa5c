/*
 * Tests the feedback form, which also takes recommendations of venues. The tests make the backend
 * fail, close the form or sign a guest in halfway, and check that the text survives until it is
 * sent. Two of them also read the stored feedback, to see what arrived and from whom.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const form = () => app.page.locator('app-feedback-form');
const send = () => form().getByRole('button', { name: 'Send' });

async function sent(): Promise<[string, string][]> {
  return (await storedRecords(app.backend, 'Feedback')).map(({ userId, feedback }) => [userId, feedback]);
}

test('keeps the text of feedback until it is sent, and sends it only once', async () => {
  const { page } = app;
  const text = form().getByRole('textbox');
  await page.goto('/tabs?user=ann');
  await app.openModal('app-feedback-form', { recommendForm: false }, 'large-overlay-modal');
  await text.fill('More soup,\nplease');
  await app.troubleNext('createFeedback', { answer: 'error' });
  await send().tap();
  await page.getByText('Something went wrong saving your feedback').waitFor();
  equal(await text.inputValue(), 'More soup,\nplease');

  await app.troubleNext('createFeedback', { answer: 'lost' });
  await send().dblclick();
  await page.getByText('Thank you for your feedback.').waitFor();
  await form().waitFor({ state: 'detached' });
  // This compares the whole list of stored feedback, so it needs a backend that held none before
  // this test. The lost response and the double click must leave a single entry.
  deepEqual(await sent(), [[ann.id, 'More soup,\nplease']]);
});

test('restores a feedback draft after the form was closed and after a restart, until it is sent', async () => {
  const { page } = app;
  const text = form().getByRole('textbox');
  const open = async () => {
    await app.openModal('app-feedback-form', { recommendForm: false }, 'large-overlay-modal');
    await text.waitFor();
  };
  await page.goto('/tabs?user=ann&device=android');
  await open();
  await text.fill('And the soup');
  // The back button closes the form without sending, so the draft has to be kept at that point.
  await page.evaluate(`document.dispatchEvent(new Event('backbutton'))`);
  await form().waitFor({ state: 'detached' });

  await open();
  // The caret goes to the end first, so that the typing adds to the restored draft.
  await text.press('End');
  await text.pressSequentially(' again');
  // A full page load empties the memory, so the text must come back from storage.
  await page.goto('/tabs');
  await open();
  equal(await text.inputValue(), 'And the soup again');
  await send().tap();
  await form().waitFor({ state: 'detached' });
  await open();
  equal(await text.inputValue(), '');
});

test("sends a guest's recommendation of a venue unchanged once they have signed in", async () => {
  const { page } = app;
  const before = (await sent()).length;
  await page.goto('/tabs');
  await page.locator('recommend-card').getByRole('button').tap();
  await form().getByLabel('Venue Name?').fill('The Attic');
  await form().getByLabel('Venue Details').fill('Up the stairs');
  await send().tap();

  await app.signIn('ann');

  await page.getByText('You da best!').waitFor();
  await form().waitFor({ state: 'detached' });
  // Skips the entries of earlier tests. If nothing was sent, there is no entry to take apart, and
  // the test fails here.
  const [[userId, text]] = (await sent()).slice(before);
  equal(userId, ann.id);
  // The text is split at blank lines, and its first three parts are left out of the comparison.
  deepEqual(text.split('\n\n').slice(3), [
    'Place Recommendation: The Attic in NO LOCATION PROVIDED. ',
    'Feedback Details: Up the stairs',
  ]);
});

test("restores a new user's text after the onboarding if it failed to send", async () => {
  const { page } = app;
  await page.goto('/tabs');
  await page.locator('recommend-card').getByRole('button').tap();
  await form().getByLabel('Venue Name?').fill('The Cellar');
  // The failure is set before the sign-in and is used up by the first attempt to send, so the
  // second one below can go through.
  await app.troubleNext('createFeedback', { answer: 'error' });
  await send().tap();
  await app.signIn('cleo');
  await page.getByRole('button', { name: 'Next' }).tap();
  await page.getByRole('checkbox', { name: 'I agree' }).tap();
  await page.getByRole('button', { name: 'Finish' }).tap();

  await page.getByText('Something went wrong saving your feedback').waitFor();
  equal(await form().getByLabel('Venue Name?').inputValue(), 'The Cellar');
  await send().tap();
  await page.getByText('You da best!').waitFor();
});
