import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

interface Reminder {
  title: string;
  extra: { type: string; route: string[]; params?: { id: string } };
}

/** What the phone was asked to remind of, as soon as something of that kind is among it. */
async function reminderOf(type: string): Promise<Reminder> {
  const found = `globalThis.phoneCalls?.filter(({ name }) => name === 'LocalNotifications.schedule')
    .map(({ args }) => args[0].notifications[0]).find(({ extra }) => extra.type === '${type}')`;
  return (await app.page.waitForFunction(found)).jsonValue() as Promise<Reminder>;
}

const tap = (reminder: Reminder) =>
  app.page.evaluate(`phoneCalls.find(({ args }) => args[0] === 'localNotificationActionPerformed')
    .args[1]({ notification: ${JSON.stringify(reminder)} })`);

test('the phone reminds of bookings and events without any page of theirs, and leads there', async () => {
  const { page } = app;
  await page.goto('/?device=ios&user=ann');
  const [event, booking] = [await reminderOf('event'), await reminderOf('booking')];
  await tap(event);
  await page.waitForURL(`**/${event.extra.route.join('/')}`);
  await page.locator('event h1', { hasText: event.title }).waitFor();

  // The tap starts the app.
  await page.goto('/?device=ios');
  await page.waitForFunction(
    `globalThis.phoneCalls?.some(({ args }) => args[0] === 'localNotificationActionPerformed')`,
  );
  await tap(booking);
  const summary = page.locator('ion-modal booking-summary');
  await summary.waitFor();
  const shown = `store.getList('userBookings').items.find(({ id }) => id === '${booking.extra.params!.id}').entityTitle`;
  equal(
    await summary
      .getByText(String(await page.evaluate(shown)))
      .first()
      .isVisible(),
    true,
  );
});
