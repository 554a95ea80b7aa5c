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

test('feedback keeps its text until it has arrived, and arrives once', async () => {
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
  deepEqual(await sent(), [[ann.id, 'More soup,\nplease']]);
});

test('what one has begun to write is there again after the way back and a restart, and gone once it has been sent', async () => {
  const { page } = app;
  const text = form().getByRole('textbox');
  const open = async () => {
    await app.openModal('app-feedback-form', { recommendForm: false }, 'large-overlay-modal');
    await text.waitFor();
  };
  await page.goto('/tabs?user=ann&device=android');
  await open();
  await text.fill('And the soup');
  await page.evaluate(`document.dispatchEvent(new Event('backbutton'))`);
  await form().waitFor({ state: 'detached' });

  await open();
  await text.press('End');
  await text.pressSequentially(' again');
  await page.goto('/tabs');
  await open();
  equal(await text.inputValue(), 'And the soup again');
  await send().tap();
  await form().waitFor({ state: 'detached' });
  await open();
  equal(await text.inputValue(), '');
});

test('a guest who recommends a venue signs in, and the recommendation goes out as it was written', async () => {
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
  const [[userId, text]] = (await sent()).slice(before);
  equal(userId, ann.id);
  deepEqual(text.split('\n\n').slice(3), [
    'Place Recommendation: The Attic in NO LOCATION PROVIDED. ',
    'Feedback Details: Up the stairs',
  ]);
});

test('what a new user has written is there again after the first steps if it could not be sent', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await page.locator('recommend-card').getByRole('button').tap();
  await form().getByLabel('Venue Name?').fill('The Cellar');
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
