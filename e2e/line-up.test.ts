/*
 * Tests the line-up of an event: reminders for its acts, loading errors, and the scroll position
 * as time passes. The page records calls to the phone's plugins in phoneCalls, and the tests set
 * the replies through phoneAnswers. Both are globals of the page, so a test first loads a page,
 * then sets replies with answer, taps, and finally reads the recorded calls.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const event = { id: 'event-harbour-lights-festival', type: 'DEFAULT' };
const modal = (selector: string) => app.page.locator(`ion-modal ${selector}`);
const button = (name: string | RegExp) => app.page.getByRole('button', { name });
/**
 * Sets the reply to one LocalNotifications call until the next answer for the same call replaces
 * it. The value is written into the script as JSON, so it can't hold functions or dates. Call this
 * after goto, since loading a page discards its globals.
 */
const answer = (call: string, value: object) =>
  app.page.evaluate(`(globalThis.phoneAnswers ??= {})['LocalNotifications.${call}'] = ${JSON.stringify(value)}`);

/**
 * The fields that the test reads from a scheduled notification. The text in schedule.at must be
 * one that Date can parse.
 */
interface Reminder {
  id: number;
  body: string;
  extra: object;
  schedule: { at: string };
}

test('sets one reminder for an act, ten minutes before it begins, even on a double tap', async () => {
  const { page } = app;
  await page.goto(`/event/${event.id}/${event.type}?device=ios`);
  await page.locator('timeline-section').getByRole('button', { name: 'See All' }).click();

  const act = modal('timeline-slot').filter({ hasText: 'Saltwater Choir' });
  await act.click();
  // With the permission denied, "Notify Me" leads to a dialog, which "Not Now" closes without a
  // reminder. The next answer allows the app to ask, and only then is a reminder set.
  await answer('checkPermissions', { display: 'denied' });
  await button('Notify Me').click();
  await button('Not Now').click();
  await answer('checkPermissions', { display: 'prompt-with-rationale' });
  await button('Notify Me').dblclick();
  await page.getByText('Reminder set!').waitFor();
  await modal('timeline-item-modal').waitFor({ state: 'detached' });

  // Each schedule call gets a list of notifications, of which only the first is read here. The
  // double tap must have led to a single call.
  const reminders = (await page.evaluate(
    `phoneCalls.filter(({ name }) => name === 'LocalNotifications.schedule').map(({ args }) => args[0].notifications[0])`,
  )) as Reminder[];
  equal(reminders.length, 1);
  const [{ id, body, extra, schedule }] = reminders;
  equal(body, 'Saltwater Choir is starting in 10 minutes');
  // The reminder is for 18:50, so the act begins at 19:00. toTimeString uses the time zone of the
  // test process, not that of the page.
  equal(new Date(schedule.at).toTimeString().slice(0, 5), '18:50');
  deepEqual(extra, {
    route: ['event', event.id, event.type],
    params: { feature: 'timeline' },
    time: Date.parse(schedule.at),
  });

  // Pretends that the phone now holds the reminder, under the id that the app gave it. The app
  // must recognise its act by this id, and offer no second reminder.
  await answer('getAll', { notifications: [{ id }] });
  await act.click();
  await button('Notify Me').waitFor({ state: 'detached' });
  await modal('timeline-item-modal').getByRole('button', { name: 'Close' }).click();
  await act.getByLabel('Reminder set!').waitFor();

  // The first round closes the line-up opened with "See All". The second closes the one that "Go"
  // opened in the first round, so a reminder must work repeatedly while its event's page is
  // already open.
  for (const time of ['first', 'second']) {
    await modal('timeline-modal').getByRole('button', { name: 'Close' }).click();
    await modal('timeline-modal').waitFor({ state: 'detached' });
    const shown = JSON.stringify({ title: 'Zelk Reminder', body: `The ${time} act`, extra });
    // Finds the listener that the app registered for received notifications, and calls it as the
    // phone would.
    await page.evaluate(`phoneCalls.find(({ args }) => args[0] === 'localNotificationReceived').args[1](${shown})`);
    await button('Go').click();
    await act.waitFor();
  }
});

test("opens Android's settings for exact reminders only for the first reminder", async () => {
  const { page } = app;
  await page.goto(`/event/${event.id}/${event.type}?device=android`);
  await answer('checkExactNotificationSetting', { exact_alarm: 'denied' });
  await page.locator('timeline-section').getByRole('button', { name: 'See All' }).click();
  for (const count of [1, 2]) {
    await modal('timeline-slot').filter({ hasText: 'Saltwater Choir' }).click();
    await button('Notify Me').click();
    await modal('timeline-item-modal').waitFor({ state: 'detached' });
    // The first reminder asks for exact timing, the second doesn't, although the setting is still
    // denied. So the list is [true] after one round and [true, false] after two.
    const areExact = `phoneCalls.filter(({ name }) => name === 'LocalNotifications.schedule')
      .map(({ args }) => args[0].notifications[0].isExactNotification)`;
    deepEqual(await page.evaluate(areExact), [true, false].slice(0, count));
  }
});

test('loads the line-up if its event came without one, and closes it when an artist opens', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await app.troubleNext('getEvent', { answer: 'error' });
  // The event has only an id and a type, so the modal must load the line-up itself, and its first
  // attempt gets the error set above.
  await app.openModal('timeline-modal', { event }, 'large-overlay-full-modal');
  await button('Try Again').click();
  await page.locator('ion-segment-button', { hasText: 'Water Stage' }).click();
  await app.troubleNext('getArtist', { answer: 'error' });
  await modal('timeline-slot').filter({ hasText: 'Low Sun' }).click();
  await button('Try Again').click();
  await button("Low Sun's Profile").click();
  await page.waitForURL('**/artist/artist-low-sun*');
  await page.locator('ion-modal').first().waitFor({ state: 'detached' });
});

test('opens a line-up of several days at the current act, then keeps the scroll position', async () => {
  const page = await app.newPhone({ timezoneId: 'America/New_York' });
  await page.goto('/event/repeat-event-shop-window-radio/REPEAT?feature=timeline');
  // The line-up has one slot for each hour of today and tomorrow.
  const rows = modal('timeline-slot');
  // The hour is also the index of the current slot: at 14:30, it is row 14, as row 0 begins at
  // midnight. This needs the test process to be in the venue's time zone.
  const hour = new Date().getHours();
  // Returns the index of the first row that begins at or below the top edge of the list, or -1 if
  // there is none. One pixel of tolerance allows for fractions: with the list at 100, a row at
  // 99.6 still counts.
  const firstInView = () =>
    modal('timeline-modal ion-content').evaluate((list) => {
      const { top } = list.getBoundingClientRect();
      const all = [...list.querySelectorAll('timeline-slot')];
      return all.findIndex((row) => row.getBoundingClientRect().top > top - 1);
    });
  await rows.nth(hour).getByText('On Now').waitFor();
  equal(await firstInView(), hour);

  await rows.first().scrollIntoViewIfNeeded();
  // Moves the page's clock one hour ahead and makes the app look at it again. The original now is
  // kept in a constant, or the new function would call itself without end. The braces keep that
  // constant out of the page's globals.
  await page.evaluate(`{
    const { now } = Date;
    Date.now = () => now() + 3600_000;
    document.dispatchEvent(new Event('visibilitychange'));
  }`);
  await rows
    .nth(hour + 1)
    .getByText('On Now')
    .waitFor();
  // The mark "On Now" has moved on by one row, but the list must stay where the user scrolled it.
  equal(await firstInView(), 0);

  // At first, the line-up shows three days, because the phone is in New York's time zone. It shows two days once the
  // app knows the venue's time zone.
  await modal('timeline-modal').getByRole('heading', { level: 2 }).nth(2).waitFor({ state: 'detached' });
  // Rows 0 to 23 belong to today, so row 24 is the first hour of tomorrow.
  await rows.nth(24).click();
  const tomorrow = new Date(Date.now() + 24 * 3600_000);
  const date = tomorrow.toLocaleDateString('en-GB', { day: 'numeric', month: 'long' });
  await modal('timeline-item-modal').getByText(date).waitFor();
});
