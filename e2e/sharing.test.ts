/*
 * Follows links from one user to another: sharing a venue, inviting a friend to a repeated event,
 * and opening a ticket link for a certain date. The tests mix three levels: functions that the
 * page exposes on `utils`, the visible buttons, and the backend's records, which are read or
 * changed directly to confirm or set up a case. Dates are computed relative to today in Cape Town
 * time and compared in the format that the page shows.
 */
import { equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import { clockIn, inDays } from '../local-backend/subjects/shared/demo-dates.ts';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { changeRecord, storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

/**
 * Spliced as JSON text into the scripts run in the page, where it reads as an object literal. Its
 * id returns in the counter's id and in the URL of the opened venue.
 */
const venue = JSON.stringify({ id: 'bar', publisherId: 'owner', title: 'Zododu Bar', city: 'Cape Town' });

async function sharesOfVenue(): Promise<number> {
  const counters = await fetch(`${app.backend.address}/test/records/Counter`);
  const shared = ((await counters.json()) as { id: string; count: number }[]).find(
    ({ id }) => id === 'entity#bar#shared',
  );
  // No counter exists before the first share, which counts as 0.
  return shared?.count ?? 0;
}

test('counts a share only if the user confirms it, and opens the shared venue from its link', async () => {
  const { page } = app;
  await page.goto('/tabs?user=ann');
  await page.waitForFunction('globalThis.utils');
  const link = await page.evaluate<string>(`utils.generateShortLink('place', ${venue})`);
  match(link, /^http/);

  async function share(button: string): Promise<unknown> {
    // Not awaited here, because it settles only after the button below has been clicked; awaiting
    // it would block the test.
    const done = page.evaluate(`utils.share('Share', '', '${link}', ${venue})`);
    await page.getByRole('button', { name: button }).click();
    // The answer comes while the question is still closing.
    await page.locator('ion-alert').waitFor({ state: 'detached' });
    return done;
  }
  equal(await share('Cancel'), false);
  const counted = page.waitForResponse((response) => !!response.request().postData()?.includes('"shared"'));
  equal(await share('Copy'), true);
  await counted;
  // Exactly 1 after one cancelled and one confirmed share shows that cancelling wasn't counted.
  equal(await sharesOfVenue(), 1);

  await page.goto(link);
  await page.waitForURL('**/place/bar');
});

test('shows the date of a repeated event from a friend’s invitation, and adds it to the user’s events', async () => {
  const day = clockIn('Cape Town', inDays(8, 18));
  // Contains a "#", so it must be encoded in the path; otherwise the browser would take the rest
  // for a fragment.
  const attendance = `${ann.id}#${day.format('YYYY-MM-DD')}-repeat-event-piano-hour`;
  await app.page.goto(`/my-event/${encodeURIComponent(attendance)}?user=ann`);
  const made = app.page.waitForResponse('**/short-links*');
  await app.page.getByRole('button', { name: 'Invite Them!' }).click();
  const { shortLink } = (await (await made).json()) as { shortLink: string };
  // Doesn't follow the redirect, as the test needs its target to open it on the friend's phone
  // with further parameters.
  const { headers } = await fetch(shortLink, { redirect: 'manual' });

  const page = await app.newPhone();
  // Turns the calendar on before the app starts, so that adding the event also creates a calendar
  // entry.
  await page.addInitScript(`localStorage['CapacitorStorage.zelkstorage-key-key-zelk-calendar'] = '{"data":true}'`);
  await page.goto(`${headers.get('location')}&device=ios&user=mila`);
  const date = day.format('dddd D MMM');
  await page.getByText(date, { exact: true }).waitFor();
  await page.getByRole('button', { name: 'Add To Events' }).click();
  const entry = `phoneCalls.find(({ name }) => name === 'CapacitorCalendar.createEvent')`;
  await page.waitForFunction(entry);
  equal(await page.evaluate(`${entry}.args[0].startDate`), day.valueOf());
  await page.reload();
  await page.getByText(`You're going on ${date}`).waitFor();
});

test('preselects the date from a link when the user buys tickets, or the next date if that one was moved', async () => {
  const { page, backend } = app;
  const play = 'repeat-event-the-borrowed-umbrella';
  const dates = (await storedRecords(backend, 'Occurence')).filter(({ repeatEventId }) => repeatEventId === play);
  // Takes the first and third dates. The link names the third, so preselecting simply the next
  // date would fail the test.
  const [next, , invited] = dates.map(({ startDate }) => clockIn('Cape Town', new Date(startDate as string)));
  const link = `com.app.zelk://repeat-event?id=${play}&start=${invited.valueOf()}`;
  const tickets = page.getByRole('button', { name: 'Get Tickets' });
  const isFor = (date: typeof next) => page.locator('date-row').getByText(date.format('ddd D MMM YYYY')).waitFor();
  await page.goto(`/?user=ann&open=${encodeURIComponent(link)}`);
  await tickets.click();
  await isFor(invited);

  // Moves the invited date by a day, so the time in the link no longer matches a date and the
  // first one has to be chosen.
  await changeRecord(backend, 'Occurence', dates[2].id, { startDate: invited.add(1, 'day').toISOString() });
  await page.reload();
  await tickets.click();
  await isFor(next);
  equal(await page.getByText(invited.format('dddd D MMM'), { exact: true }).count(), 0);
});
