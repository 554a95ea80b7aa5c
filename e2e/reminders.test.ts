/*
 * Checks that local reminders are scheduled and that a tap on one opens its entry. The phone's
 * plugin is replaced by recorded calls: `reminderCalled` reads a scheduled reminder from them, and
 * `tap` hands it back to the listener that the app has registered. The reminders are kept as plain
 * objects, so they can still be tapped after the app has been loaded anew.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { changeRecord } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

interface Reminder {
  title: string;
  extra: { route: string[]; params?: { id: string } };
}

/** Waits until the phone has a reminder with this title, and returns it. */
async function reminderCalled(title: string): Promise<Reminder> {
  const found = `globalThis.phoneCalls?.filter(({ name }) => name === 'LocalNotifications.schedule')
    .map(({ args }) => args[0].notifications[0]).find(({ title }) => title === '${title}')`;
  return (await app.page.waitForFunction(found)).jsonValue() as Promise<Reminder>;
}

/**
 * Finds the recorded registration of the listener, whose arguments are the name of the event and
 * the callback, and calls that callback. It fails if the app hasn't registered the listener yet.
 */
const tap = (reminder: Reminder) =>
  app.page.evaluate(`phoneCalls.find(({ args }) => args[0] === 'localNotificationActionPerformed')
    .args[1]({ notification: ${JSON.stringify(reminder)} })`);

test('schedules reminders of bookings and events, and opens the entry on a tap, even if cancelled', async () => {
  const { page } = app;
  await page.goto('/?device=ios&user=ann');
  const event = await reminderCalled('Punchlines');
  const booking = await reminderCalled('🗓 Zelk Booking Reminder');
  // The event is cancelled after its reminder was scheduled, so the tap must show its current
  // state and not what the reminder was made from.
  await changeRecord(app.backend, 'Event', 'event-punchlines', { status: 'DELETED' });
  await tap(event);
  const ownEvent = page.locator('my-event-page', { hasText: 'Event Cancelled' });
  await ownEvent.getByText('My Tickets').waitFor();
  await ownEvent.getByText('Contact the organisers').waitFor();

  // This time, the app isn't running: the tap on the reminder starts it.
  await page.goto('/?device=ios');
  // Loading the page has emptied the recorded calls, and `tap` doesn't wait by itself.
  await page.waitForFunction(
    `globalThis.phoneCalls?.some(({ args }) => args[0] === 'localNotificationActionPerformed')`,
  );
  await tap(booking);
  const summary = page.locator('ion-modal booking-summary');
  await summary.waitFor();
  // Looks up the title by the id inside the reminder, so the check fails if the app opens a
  // different booking.
  const shown = `store.getList('userBookings').items.find(({ id }) => id === '${booking.extra.params!.id}').entityTitle`;
  equal(
    await summary
      .getByText(String(await page.evaluate(shown)))
      .first()
      .isVisible(),
    true,
  );
});
