/*
 * Tests event pages on a bad or missing connection. The offline tests first open pages online and
 * wait until the data is in `localStorage`, then cut the connection and load pages from that copy.
 * The last test drops single requests instead, and expects the missing parts to appear without a
 * tap on a retry button.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('shows an event and its tickets offline, and refreshes the event once online', async () => {
  const page = await app.newPhone({ viewport: { width: 390, height: 2400 } }); // sections load only when visible
  await page.goto('/tabs/tabs/account/events?user=ann');
  await page.locator('own-event-row', { hasText: 'Harbour Lights Festival' }).click();
  const tickets = page.locator('event-tickets link-row');
  await tickets.first().waitFor();
  // The list must be in storage before the connection goes, since the page load below starts with
  // nothing in memory.
  await page.waitForFunction(
    `localStorage['CapacitorStorage.zelkstorage-list-userTickets-event-harbour-lights-festival']`,
  );

  const connect = await app.startOffline();
  // Loading the same address again acts as a restart of the app while offline.
  await page.goto(page.url());
  await page.locator('my-event-page').getByRole('heading', { name: 'Harbour Lights Festival', level: 1 }).waitFor();
  await tickets.first().click();
  await page
    .locator('individual-ticket')
    .getByRole('img', { name: /^QR code/ })
    .waitFor();
  await page.goBack();
  await page.locator('my-event-page .top-row').getByRole('button', { name: 'back' }).click();
  // This event hasn't been opened before in this test, so its page must work offline without an
  // earlier visit.
  await page.locator('own-event-row', { hasText: 'Disco for Beginners' }).click();
  await page.getByText('See this venue').click();
  await page.locator('entity').getByRole('heading', { name: 'The Velvet Anchor', level: 1 }).waitFor();
  await page.goBack();

  await page.waitForFunction(`store.getKey('isOffline')`);
  // Start to wait for the answer before connecting, since the app may ask at once.
  const answered = app.answerTo('getUserEvent');
  await connect();
  await answered;
});

test("opens the line-up from an act's reminder offline", async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/events?user=ann');
  await page.waitForFunction(
    `localStorage['CapacitorStorage.zelkstorage-list-userEvents']?.includes('Harbour Lights')`,
  );
  await app.startOffline();
  // The phone has cached an old line-up. Since then, the act has been rescheduled, and its reminder was updated. The
  // old line-up must not change the reminder back. `id` is the reminder's number.
  const reminder = { id: 1508388, extra: { time: 1 } };
  await page.addInitScript(`globalThis.phoneAnswers = {
    'LocalNotifications.getAll': { notifications: [${JSON.stringify(reminder)}] },
  }`);
  await page.goto('/event/event-harbour-lights-festival/DEFAULT?feature=timeline&device=ios');
  const act = page.locator('timeline-modal timeline-slot', { hasText: 'Saltwater Choir' });
  await act.getByLabel('Reminder set!').waitFor();
  await page.locator('timeline-modal').getByRole('button', { name: 'Close' }).click();
  await page.locator('event').getByRole('heading', { name: 'Harbour Lights Festival', level: 1 }).waitFor();
  // The failed load has to end first, since a check made earlier could miss a reminder that is
  // scheduled late.
  await page.locator('event').getByRole('button', { name: 'Try Again' }).waitFor();
  // Collects the ids from every schedule call in one flat list. Other reminders may be in it, but
  // not this one.
  const scheduled = `phoneCalls.filter(({ name }) => name === 'LocalNotifications.schedule')
    .flatMap(({ args }) => args[0].notifications.map(({ id }) => id))`;
  equal(((await page.evaluate(scheduled)) as number[]).includes(reminder.id), false);
});

test("retries automatically when parts of an event's pages fail to load", async () => {
  const page = await app.newPhone({ viewport: { width: 390, height: 2400 } });
  await page.goto('/tabs/tabs/account/events?user=ann');
  const parts = ['listUpdatesByDate', 'tableRequestsByUserEvent', 'listUserTickets'];
  await page.locator('own-event-row', { hasText: 'Disco for Beginners' }).waitFor();
  // The list has loaded by now, so the drops hit the requests that the event page makes.
  for (const part of parts) await app.troubleNext(part, { answer: 'drop' });
  const reads = await app.callsOf('getUserEvent');
  await page.locator('own-event-row', { hasText: 'Disco for Beginners' }).click();
  for (const text of ['The four steps', 'Sofa by the dance floor', 'Before eleven']) {
    await page.locator('my-event-page').getByText(text).waitFor();
  }
  // Three parts failed, yet the event itself was read just once, so the retries didn't load it
  // again.
  equal(await app.callsOf('getUserEvent'), reads + 1);

  await app.troubleNext('getUserEvent', { answer: 'drop' });
  await page.getByText('See the event page').click();
  await page.locator('event').getByText("You're going").waitFor();
});
