/*
 * Exercises the options menu of a venue, promoter or event and the forms that it leads to:
 * sharing, calendar, reviews, reports and messages. Helpers open a menu or form on the current
 * page, and newReports reads back what the backend has stored, so a test can compare the user's
 * taps with the resulting records. The later tests follow guests, who first have to sign in or
 * sign up, and check where they end up afterwards.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { dora } from '../local-backend/subjects/users/demo-accounts.ts';
import { changeRecord, storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const ann = '0a11ce00-0000-4000-8000-000000000001';
const venueId = 'venue-the-blue-room';
const promoter = { id: 'publisher-night-garden', businessName: 'Night Garden Bars' };
const event = {
  id: 'event-piano-after-dark',
  type: 'DEFAULT',
  title: 'Piano After Dark',
  startDate: '2030-03-08T21:00',
  endDate: '2030-03-08T23:30',
};

const modal = (selector: string) => app.page.locator(`ion-modal ${selector}`);
const closed = (selector: string) => modal(selector).waitFor({ state: 'detached' });
const option = (name: string) => modal('options-modal').getByText(name, { exact: true });
const optionsButton = () => app.page.locator('.top-row').getByRole('button', { name: 'Options' });

async function openVenue(query = ''): Promise<void> {
  await app.page.goto(`/place/${venueId}${query}`);
  await app.page.locator('venue-content').waitFor();
}

/**
 * Shared by all tests of the file, as the backend keeps their reports. A test that leaves reports
 * unread would pass them on to the next caller, so each test that sends some also reads them.
 */
const known = new Set<string>();

/** Returns the reports sent since the last call of this function. */
async function newReports(): Promise<unknown[]> {
  const reports = (await storedRecords(app.backend, 'UserReport')).filter(({ id }) => !known.has(id));
  for (const { id } of reports) known.add(id);
  return reports.map(({ userId, targetId, targetType, message }) => [userId, targetId, targetType, message]);
}

test('shows the options that fit a venue, a promoter or an event, and needs no venue to share an event', async () => {
  const { page } = app;
  await page.goto('/tabs');
  for (const [inputs, options] of [
    [{ type: 'ENTITY', parent: { id: venueId } }, ['Save Place', 'Review', 'Share', 'Report']],
    [{ type: 'PUBLISHER', parent: promoter }, ['Share', 'Report']],
    [{ type: 'EVENT', parent: promoter, item: event }, ['Add to Cal', 'Share', 'Report']],
    [{ type: 'REPEAT', parent: promoter, item: event }, ['Add to Cal', 'Share', 'Report']],
  ] as const) {
    await app.openModal('options-modal', inputs);
    // Reading the headings doesn't wait, so the test waits for "Report", the last option in each
    // of the four lists.
    await option('Report').waitFor();
    deepEqual(await modal('options-modal').locator('h2').allInnerTexts(), options);
    await modal('options-modal').getByRole('button', { name: 'Close' }).tap();
    await closed('options-modal');
  }

  // Leaves out the parent that the rounds above passed, as an event has to be shareable without
  // its venue.
  await app.openModal('options-modal', { type: 'EVENT', item: event });
  await option('Share').tap();
  await page.locator('ion-alert').getByText('Share Piano After Dark with your mates').waitFor();
  await page.getByRole('button', { name: 'Cancel' }).tap();

  await app.openModal('options-modal', { type: 'EVENT', item: event });
  await option('Add to Cal').tap();
  await page.getByRole('button', { name: 'Allow' }).tap();
  await page.getByText('Added to your calendar!').waitFor();
  await closed('options-modal');
});

test('treats a double tap as one tap, and keeps the text of a report until it is sent', async () => {
  const { page } = app;
  const question = page.locator('ion-alert');
  await openVenue('?user=ann');
  await optionsButton().dblclick();
  await option('Share').dblclick();
  // Playwright refuses to tap if the locator matches two buttons, so this fails if the double tap
  // has opened two questions.
  await question.getByRole('button', { name: 'Cancel' }).tap();
  await question.waitFor({ state: 'detached' });
  await closed('options-modal');

  await optionsButton().tap();
  await option('Report').dblclick();
  const form = modal('report-modal');
  const text = form.getByRole('textbox');
  // The spaces at both ends and the line break have to survive the failed try and reach the stored
  // report unchanged.
  await text.fill(' The piano\nis out of tune ');
  await app.troubleNext('createUserReport', { answer: 'error' });
  await form.getByRole('button', { name: 'Send' }).tap();
  await page.getByText("We couldn't send your report").waitFor();
  equal(await text.inputValue(), ' The piano\nis out of tune ');

  // The text is still in the form from the failed try. Two taps must give one report, which the
  // comparison with a single row checks.
  await form.getByRole('button', { name: 'Send' }).dblclick();
  await page.getByText('Report Submitted').waitFor();
  await closed('report-modal');
  deepEqual(await newReports(), [[ann, venueId, 'ENTITY', ' The piano\nis out of tune ']]);
});

test('reports a problem with a venue by a single tap, or in the user’s own words', async () => {
  const { page } = app;
  const letUsKnow = page.getByRole('button', { name: 'Let us know' });
  const reason = (label: string) => modal('report-a-bug-modal').getByText(label, { exact: true });
  // Builds the row that newReports should return. For one reason, the message has three lines: the
  // venue's id, the type, and " reason: place-closed" with its leading space.
  const report = (...lines: string[]) => [
    ann,
    venueId,
    'ENTITY',
    [`Bug Found - ID: ${venueId}`, 'type: ENTITY', ...lines].join('\n'),
  ];

  await openVenue('?user=ann');
  await page.getByText('Something wrong or not working?').tap();
  await letUsKnow.tap();
  // Choosing this reason sends the report at once, without a further button, so the second tap
  // could send another one.
  await reason('The place was closed').dblclick();
  await closed('report-a-bug-modal');
  deepEqual(await newReports(), [report(' reason: place-closed')]);

  await letUsKnow.tap();
  await reason('Other').tap();
  await page.getByPlaceholder('Tell us more...').fill('The door is green');
  await app.troubleNext('createUserReport', { answer: 'error' });
  await page.getByRole('button', { name: 'Ok', exact: true }).tap();
  await page.getByText("We couldn't send your report").waitFor();
  // The loading overlay would catch the next tap. Choosing "Other" again then has to bring back
  // the text that couldn't be sent.
  await page.locator('ion-loading').waitFor({ state: 'detached' });
  await reason('Other').tap();
  equal(await page.getByPlaceholder('Tell us more...').inputValue(), 'The door is green');
  await page.getByRole('button', { name: 'Ok', exact: true }).tap();
  await closed('report-a-bug-modal');
  deepEqual(await newReports(), [report(' reason: other', ' Message: The door is green')]);

  await letUsKnow.tap();
  await reason('Other').tap();
  // Cancelling drops the message but not the report: the reason is still sent, without a message
  // line.
  await page.locator('ion-alert').getByRole('button', { name: 'Cancel' }).tap();
  await closed('report-a-bug-modal');
  deepEqual(await newReports(), [report(' reason: other')]);
});

test('asks a guest to sign in before reporting', async () => {
  await openVenue();
  await optionsButton().tap();
  await option('Report').tap();
  await modal('app-signup').waitFor();
  await closed('options-modal');
  // The guest gets the sign-up in place of the form, not on top of it.
  equal(await modal('report-modal').count(), 0);
});

async function choose(name: string): Promise<void> {
  await optionsButton().tap();
  await option(name).tap();
}

async function message(): Promise<void> {
  await app.page.getByRole('button', { name: 'Contact' }).tap();
  await modal('contact-modal').getByRole('button', { name: 'Message' }).tap();
}

test('opens the form that a guest has chosen once they have signed in', async () => {
  // Holds functions, not promises, so that nothing is tapped before the loop has opened a venue on
  // a new phone. Each round needs its own phone, as Ann stays signed in on the previous one.
  for (const [ask, form] of [
    [() => choose('Review'), 'add-review'],
    [() => choose('Report'), 'report-modal'],
    [message, 'message'],
  ] as const) {
    await app.newPhone();
    await openVenue();
    await ask();
    await app.signIn('ann');
    await modal(form).waitFor();
  }
});

test('returns to the venue after the onboarding if a guest signs up to report it or to send it a message', async () => {
  for (const ask of [() => choose('Report'), message]) {
    // Finishing the onboarding signs the terms, so without this the second round would skip the
    // onboarding and find no "Next" button.
    await changeRecord(app.backend, 'User', dora.id, { termsSigned: false });
    const page = await app.newPhone();
    await openVenue();
    await ask();
    await app.signIn('dora');
    await page.getByRole('button', { name: 'Next' }).click();
    await page.getByRole('checkbox', { name: 'I agree' }).click();
    await page.getByRole('button', { name: 'Finish' }).click();
    await page.waitForURL(`**/place/${venueId}`);
    // Taps during the page transition are lost. At its end, the previous page is hidden.
    await page.locator('app-discover').waitFor({ state: 'hidden' });
    // The user is back at the venue with no form open, and has to choose it again. This time it
    // opens, as they are signed in.
    await ask();
    // The modal helper puts "ion-modal" before the first selector alone, so the one after the
    // comma has to repeat it. Either form will do, as the loop runs for both.
    await modal('report-modal, ion-modal message').waitFor();
  }
});
