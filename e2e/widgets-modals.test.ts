/*
 * Opens the modals of the demo page and checks what they offer, what they answer and what they
 * send. `open` taps a button of the demo, `modal` looks inside the sheets, and `closed` waits
 * until a sheet is gone, so that the next one isn't confused with it. Reports are checked in the
 * backend's records, not just by the notice on screen. Several tests tap twice on purpose, because
 * that must not open or send anything twice.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

/**
 * The user id that reports carry when the page is opened with `user=ann`.
 */
const ann = '0a11ce00-0000-4000-8000-000000000001';

const modal = (selector: string) => app.page.locator(`ion-modal ${selector}`);
const closed = (selector: string) => modal(selector).waitFor({ state: 'detached' });

/**
 * The name must match exactly: "Event" would otherwise also find "Repeat event" and "Event without
 * venue".
 */
async function open(button: string): Promise<void> {
  await app.page.locator('modals-demo').getByRole('button', { name: button, exact: true }).tap();
}

/**
 * Makes the backend answer the next `createUserReport` with an error. It must be called right
 * before sending; the attempt after that goes through.
 */
async function failNextReport(): Promise<void> {
  const trouble = { answer: 'error', operation: 'createUserReport' };
  await fetch(`${app.backend.address}/test/next`, { method: 'POST', body: JSON.stringify(trouble) });
}

/**
 * Shared by the tests of this file, so reports read by one test don't turn up in the next.
 */
const known = new Set<string>();

/** The reports that have come in since the last call. */
async function newReports(): Promise<unknown[]> {
  // Each call uses up what it returns: a second call without a new report gives an empty list.
  const reports = (await storedRecords(app.backend, 'UserReport')).filter(({ id }) => !known.has(id));
  for (const { id } of reports) known.add(id);
  // Keeps just the four values the tests compare, leaving out others such as the id.
  return reports.map(({ userId, targetId, targetType, message }) => [userId, targetId, targetType, message]);
}

test('questions are searched, and open and close one by one', async () => {
  const { page } = app;
  await page.goto('/widgets');
  await open('Questions');
  const questions = modal('faq-modal').locator('expandable-item');
  const food = questions.filter({ hasText: 'Is there food?' });
  const dog = questions.filter({ hasText: 'May I bring my dog?' });
  const isOpen = (expanded: boolean) => ({ expanded });
  // Finding the button by its collapsed state also checks that the question was closed before the
  // tap.
  await food.getByRole('button', isOpen(false)).tap();
  await dog.getByRole('button', isOpen(false)).tap();
  // Tapping the answer closes its question again, while the other one stays open.
  await food.getByText('Small plates until eleven').tap();
  await food.getByRole('button', isOpen(false)).waitFor();
  await dog.getByRole('button', isOpen(true)).waitFor();

  const field = modal('faq-modal').getByRole('searchbox');
  // Capitals must not matter. The question about the dog stays although its title lacks the word,
  // so more than the titles is searched.
  await field.fill('PIANO');
  await food.waitFor({ state: 'detached' });
  deepEqual(await questions.getByRole('button').allInnerTexts(), ['May I bring my dog?', 'Who plays the piano?']);
  await field.fill('');
  await food.waitFor();
  equal(await questions.count(), 7);
});

test('what can be done depends on what the sheet is about', async () => {
  const { page } = app;
  await page.goto('/widgets');
  for (const [about, rows] of [
    ['Venue', ['Review', 'Share', 'Report']],
    ['Promoter', ['Share', 'Report']],
    ['Event', ['Add to Cal', 'Share', 'Report']],
    ['Repeat event', ['Add to Cal', 'Share', 'Report']],
  ] as const) {
    await open(about);
    // The rows are read all at once without waiting, so the last one has to be there first.
    await modal('options-modal').getByText('Report', { exact: true }).waitFor();
    deepEqual(await modal('options-modal').locator('h2').allInnerTexts(), rows);
    await modal('options-modal').getByRole('button', { name: 'Cancel' }).tap();
    // If the old sheet were still closing, the next round could read its rows.
    await closed('options-modal');
  }

  await open('Venue');
  await modal('options-modal').getByText('Review', { exact: true }).tap();
  await page.locator('ion-toast').getByText('ADD_REVIEW').waitFor();
});

test('an event without a venue can be shared and gets into the calendar', async () => {
  const { page } = app;
  await page.goto('/widgets');
  await open('Event without venue');
  await modal('options-modal').getByText('Share', { exact: true }).tap();
  await page.locator('ion-alert').getByText('Share Piano After Dark with your mates').waitFor();
  await page.getByRole('button', { name: 'Cancel' }).tap();

  await open('Event without venue');
  await modal('options-modal').getByText('Add to Cal').tap();
  await page.getByRole('button', { name: 'Allow' }).tap();
  await page.getByText('Added to your calendar!').waitFor();
  await closed('options-modal');
});

test('a double tap does what one does', async () => {
  const { page } = app;
  await page.goto('/widgets?user=ann');
  const alerts = page.locator('ion-alert');
  // Not done with `open`, which taps only once.
  await page.locator('modals-demo').getByRole('button', { name: 'Event', exact: true }).dblclick();
  await page.waitForTimeout(600); // until a second one would be there
  equal(await modal('options-modal').count(), 1);

  await modal('options-modal').getByText('Share', { exact: true }).dblclick();
  await alerts.first().waitFor();
  await page.waitForTimeout(600);
  equal(await alerts.count(), 1);
  await alerts.getByRole('button', { name: 'Cancel' }).tap();

  await open('Event');
  await modal('options-modal').getByText('Report', { exact: true }).dblclick();
  // `first()` matters here: with two forms, waiting on the plain locator would fail for being
  // ambiguous, before the count could tell.
  await modal('report-modal').first().waitFor();
  await page.waitForTimeout(600);
  equal(await modal('report-modal').count(), 1);
});

test('a report keeps its text until it has arrived', async () => {
  const { page } = app;
  await page.goto('/widgets?user=ann');
  await open('Event');
  await modal('options-modal').getByText('Report', { exact: true }).tap();
  const form = modal('report-modal');
  const text = form.getByRole('textbox');
  // The spaces at both ends and the line break must survive the failed attempt and arrive
  // unchanged.
  await text.fill(' The piano\nis out of tune ');
  await failNextReport();
  await form.getByRole('button', { name: 'Send' }).tap();
  await page.getByText("We couldn't send your report").waitFor();
  equal(await text.inputValue(), ' The piano\nis out of tune ');

  await form.getByRole('button', { name: 'Send' }).dblclick();
  await page.getByText('Report Submitted').waitFor();
  await closed('report-modal');
  // A single report: the failed attempt left none, and the double tap sent one.
  deepEqual(await newReports(), [[ann, 'venue-the-blue-room', 'EVENT', ' The piano\nis out of tune ']]);
});

test('what is wrong with a venue is told by one tap, or in own words', async () => {
  const { page } = app;
  await page.goto('/widgets?user=ann');
  const reason = (label: string) => modal('report-a-bug-modal').getByText(label, { exact: true });
  // Builds the expected record. The message has two fixed lines, then those passed in, joined by
  // line breaks; the space at the start of each extra line is part of the text.
  const report = (...lines: string[]) => [
    ann,
    'venue-the-blue-room',
    'ENTITY',
    ['Bug Found - ID: venue-the-blue-room', 'type: ENTITY', ...lines].join('\n'),
  ];

  await open('Let us know');
  // Choosing a reason sends the report straight away, so the double tap must still yield one.
  await reason('The place was closed').dblclick();
  await closed('report-a-bug-modal');
  deepEqual(await newReports(), [report(' reason: place-closed')]);

  await open('Let us know');
  await reason('Other').tap();
  await page.getByPlaceholder('Tell us more...').fill('The door is green');
  await failNextReport();
  await page.getByRole('button', { name: 'Ok', exact: true }).tap();
  await page.getByText("We couldn't send your report").waitFor();
  // After the failure the sheet is still there, and choosing "Other" again must bring back the
  // text typed before.
  await reason('Other').tap();
  equal(await page.getByPlaceholder('Tell us more...').inputValue(), 'The door is green');
  await page.getByRole('button', { name: 'Ok', exact: true }).tap();
  await closed('report-a-bug-modal');
  deepEqual(await newReports(), [report(' reason: other', ' Message: The door is green')]);

  await open('Let us know');
  await reason('Other').tap();
  // Cancelling the text field doesn't cancel the report: it is sent with its reason but without a
  // message line.
  await page.locator('ion-alert').getByRole('button', { name: 'Cancel' }).tap();
  await closed('report-a-bug-modal');
  deepEqual(await newReports(), [report(' reason: other')]);
});

test('only who is signed in can report', async () => {
  const { page } = app;
  await page.goto('/widgets');
  await open('Venue');
  await modal('options-modal').getByText('Report', { exact: true }).tap();
  await page.getByText('Please sign in first.').waitFor();
  await closed('options-modal');
  equal(await modal('report-modal').count(), 0);
});

test('a list answers with the record that was picked, and with nothing else', async () => {
  const { page } = app;
  await page.goto('/widgets');
  await open('Cards');
  const card = modal('list-modal').locator('article', { hasText: 'The Map Room' });
  // Neither the heading nor a cancelled booking may pick the record: the list has to stay open for
  // the tap on "View".
  await card.getByRole('heading').tap();
  await card.getByRole('button', { name: 'Book' }).tap();
  await page.locator('ion-alert').getByRole('button', { name: 'Cancel' }).tap();
  // The alert has to be gone before the card beneath it can be tapped.
  await page.locator('ion-alert').waitFor({ state: 'detached' });
  await card.getByRole('button', { name: 'View' }).tap();
  await page.locator('ion-toast').getByText('The Map Room').waitFor();

  await open('Rows');
  // The tap lands on the row's description, but the answer is the whole record, shown by its
  // title.
  await modal('list-modal').getByText('Three drinks, two hours').tap();
  await page.locator('ion-toast').getByText('Cocktail class').waitFor();
});
