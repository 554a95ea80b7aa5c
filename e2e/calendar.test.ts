/*
 * Checks how calendar entries are made in a browser, where they become a downloaded file, and on a
 * phone, where the page's imitation of the phone records each call. The tests steer the phone
 * through `phoneAnswers` and read the result from `phoneCalls` or from the calendar in the session
 * storage. Because a call can wait for the user's consent, most of them are started without
 * waiting for their end, and the dialog is then answered from outside.
 */
import { deepEqual, equal, match } from 'node:assert/strict';
import { readFile } from 'node:fs/promises';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { useApp } from './app.ts';

const app = useApp();

const start = '2026-03-05T20:00:00.000Z';
const end = '2026-03-05T22:30:00.000Z';

/**
 * Adds a calendar entry. `ways` are the options `silent`, `ask` and `toast` of `utils.addToCalendar`, in this order.
 */
async function add(page: Page, ...ways: boolean[]): Promise<void> {
  // The app sets up `utils` while it starts, so a call right after opening the page could come too
  // early.
  await page.waitForFunction('globalThis.utils');
  const times = `new Date('${start}'), new Date('${end}')`;
  // The arguments are source text, hence the inner quotes. `add(page, true)` puts `true` after the
  // two dates and leaves the other options out. `void` drops the promise; otherwise, `evaluate`
  // would wait for a dialog that the test has yet to answer.
  await page.evaluate(`void utils.addToCalendar(${["'Jazz; live'", "'Zododu Bar'", times, ...ways].join()})`);
}

test('downloads a calendar entry as a file in a browser once the user allows entries', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await add(page);
  await page.getByRole('button', { name: 'Maybe Later' }).click();
  await page.getByText('Calendar Reminders').waitFor({ state: 'detached' });
  equal(await page.locator('ion-loading, ion-toast').count(), 0);

  await add(page);
  // Waits for the download from before the click, because the file may arrive immediately after
  // it.
  const [file] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: 'Allow' }).click(),
  ]);
  const entry = await readFile(await file.path(), 'utf8');
  // The calendar format escapes a semicolon in a text, ends its lines with CRLF and marks UTC
  // times with Z.
  for (const line of ['SUMMARY:Jazz\\; live', 'LOCATION:Zododu Bar', 'DTSTART:20260305T200000Z']) {
    equal(entry.split('\r\n').includes(line), true, line);
  }
  await page.getByText('Added to your calendar!').waitFor();
  await page.locator('ion-loading').waitFor({ state: 'detached' });

  await page.reload();
  // The consent survives the reload, but `ask` still brings up a confirmation for this entry.
  await add(page, true, true, true);
  await page.getByRole('button', { name: 'OK' }).click();
  await page.getByText('Added to your calendar!').waitFor();
  match((await page.evaluate("localStorage['CapacitorStorage.calendar']")) as string, /Jazz; live/);
});

test("adds an entry to the phone's calendar, or shows an error if access is denied", async () => {
  const { page } = app;
  await page.goto('/tabs?device=ios');
  // Add two entries before the user answers the permission dialog. In the app, this happens when the user joins an
  // event and buys a ticket.
  await page.waitForFunction('globalThis.utils');
  await page.evaluate("void utils.addToCalendar('Disco', 'Zododu Bar', new Date(), null, true)");
  await add(page, true);
  await page.getByRole('button', { name: 'Allow' }).click();
  const entries = "phoneCalls.filter(({ name }) => name === 'CapacitorCalendar.createEvent')";
  // Both calls were waiting for the same dialog, and a single tap on Allow must complete both.
  await page.waitForFunction(`${entries}.length === 2`);
  const entry = {
    title: 'Jazz; live',
    location: 'Zododu Bar',
    description: 'Zelk Event',
    startDate: Date.parse(start),
    endDate: Date.parse(end),
  };
  const calls = (await page.evaluate('phoneCalls')) as { name: string; args: unknown[] }[];
  deepEqual(calls.at(-1)?.args, [entry]);

  // An id of null is the phone's answer if the user closes its own calendar sheet. This is no
  // error, so no message may appear.
  await page.evaluate("phoneAnswers = { 'CapacitorCalendar.createEventWithPrompt': { id: null } }");
  const added = `utils.addToCalendar('Jazz', 'Zododu Bar', new Date('${start}'), new Date('${end}'))`;
  equal(await page.evaluate(added), false, 'whoever cancels the sheet has no entry');
  equal(await page.locator('ion-toast').count(), 0);

  await page.evaluate(`phoneAnswers = {
    'CapacitorCalendar.checkPermission': { result: 'prompt' },
    'CapacitorCalendar.requestFullCalendarAccess': { result: 'denied' },
  }`);
  await add(page);
  await page.getByText("We couldn't add this to your calendar.").waitFor();
  await page.locator('ion-loading').waitFor({ state: 'detached' });
});

test('asks once about automatic entries, and adds them without a question if the phone allows them later', async () => {
  const { page } = app;
  // The call is expected to end without a dialog. If one opens after all, the text wins the race
  // after ten seconds and the comparison fails instead of hanging.
  const addUnasked = () =>
    page.evaluate(`Promise.race([
      utils.addToCalendar('Jazz', 'Zododu Bar', new Date(), null, true),
      new Promise((answer) => setTimeout(answer, 10_000, 'waits for an answer')),
    ])`);
  const answer = async (name: string) => {
    await page.getByRole('button', { name }).click();
    await page.locator('calendar-modal').waitFor({ state: 'detached' });
  };
  await page.goto('/tabs?device=ios');
  // Even a silent entry asks for consent the first time; after Maybe Later, the next silent one
  // returns false at once.
  await add(page, true);
  await answer('Maybe Later');
  equal(await addUnasked(), false);

  // The getter computes the permission on each read: `prompt` until the app has requested access,
  // and `denied` afterwards, as on a phone that asks only once.
  await page.evaluate(`phoneAnswers = {
    'CapacitorCalendar.requestFullCalendarAccess': { result: 'denied' },
    get 'CapacitorCalendar.checkPermission'() {
      const hasAsked = phoneCalls.some(({ name }) => name === 'CapacitorCalendar.requestFullCalendarAccess');
      return { result: hasAsked ? 'denied' : 'prompt' };
    },
  }`);
  await add(page);
  await answer('Allow');
  equal(await addUnasked(), false);
  // Removes the refusals, as if the user had allowed access in the phone's settings.
  await page.evaluate('phoneAnswers = {}');
  equal(await addUnasked(), true);
});

test("keeps one entry for an event in the phone's calendar, and deletes only this entry with the event", async () => {
  const { page } = app;
  const event = 'event-private-view-at-dekkers-studio';
  const title = 'Private View at Dekker’s Studio';
  // Stores the consent directly, so that joining an event adds its entry without a dialog.
  const consent = `localStorage['CapacitorStorage.zelkstorage-key-key-zelk-calendar'] = '{"data":true}'`;
  // This is the content of the imitated phone calendar. It lies in the session storage, so it
  // survives page loads and the clearing of the local storage.
  const calendar = `JSON.parse(sessionStorage['calendar'] ?? '[]')`;
  // Compares the titles joined in order, so an extra, missing or misplaced entry keeps it waiting.
  const has = (...titles: string[]) =>
    page.waitForFunction(`${calendar}.map(({ title }) => title).join() === ${JSON.stringify(titles.join())}`);
  const join = async () => {
    await page.goto(`/event/${event}/DEFAULT?device=ios&user=ann`);
    await page.evaluate(consent);
    await page.getByRole('button', { name: 'Add To Events' }).click();
    await page.getByText("You're going").waitFor();
  };
  // `%23` is an encoded `#`, which separates the user's id from the event in the id of the joined
  // event.
  const openOwnEvent = () => page.goto(`/my-event/${ann.id}%23${event}?device=ios&user=ann`);
  const remove = async () => {
    await page.locator('my-event-page .top-row').getByRole('button', { name: 'Options' }).click();
    await page.getByRole('button', { name: 'Remove this event' }).click();
  };

  await join();
  await has(`Zelk Event: ${title}`);
  // The user has an entry of their own at the same time.
  await page.evaluate(`{
    const [entry] = ${calendar};
    const own = { ...entry, id: 'own', title: '${title}', description: 'With Sam' };
    sessionStorage['calendar'] = JSON.stringify([entry, own]);
  }`);
  await openOwnEvent();
  await page.getByText('Add to your device calendar').click();
  await page.getByRole('button', { name: 'OK' }).click();
  await page.getByText('Added to your calendar!').waitFor();
  // Adding the event by hand must not create a second entry beside the one made on joining.
  await has(`Zelk Event: ${title}`, title);

  // After a sign-out, the app no longer knows that the user has allowed entries.
  await page.evaluate('localStorage.clear()');
  await openOwnEvent();
  await remove();
  // The user's own entry has the same event title but must stay: the app may delete only what it
  // has added.
  await has(title);
  // Deleting must not bring up the question about calendar entries, even though the consent is
  // forgotten.
  equal(await page.locator('calendar-modal').count(), 0);

  // After the removal, joining again has to create the entry anew, so it now comes last.
  await join();
  await has(title, `Zelk Event: ${title}`);
});
