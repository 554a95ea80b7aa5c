/*
 * Checks the text and time of a slot's reminder, and how reminders follow a line-up that has
 * changed. The first test compares the whole result of `slotReminder` at three moments before the
 * same act. The second replaces the methods of `localNotifications` with ones that work on an
 * array. It then passes line-ups to `moveSlotReminders` and reads from the array what is still
 * pending.
 */
import type { AnyEvent } from 'app/api/models/any-event';
import { type LocalNotification, localNotifications } from 'app/core/device/local-notifications';
import { reminderNumber } from 'app/shared/reminders/reminder';
import { moveSlotReminders, slotReminder } from './slot-reminder';

const festival: AnyEvent = { id: 'festival', type: 'DEFAULT' };
const jazzAt = (hours: string) => ({ id: 'jazz', title: 'Jazz', startDate: `2026-03-06T${hours}` });

// Only `Date` is faked, so the clock stands still at the time that a test sets, while timers work
// as usual.
beforeEach(() => vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

it.each([
  { time: '17:00', body: 'Jazz is starting in 10 minutes' },
  { time: '17:56', body: 'Jazz is starting in 4 minutes' },
  { time: '17:59:30', body: 'Jazz is starting in 1 minute' },
])('if set at $time, the reminder of an act at 18:00 says "$body"', ({ time, body }) => {
  vi.setSystemTime(`2026-03-06T${time}`);
  // The due time is 17:50 in each row, even if it has passed. Only the minutes in the text shrink:
  // at 17:59:30 half a minute is left, which is rounded up to 1 and selects the singular text.
  const at = new Date('2026-03-06T17:50');
  expect(slotReminder(jazzAt('18:00'), festival)).toEqual({
    id: 'jazz',
    body,
    at,
    exact: true,
    extra: { route: ['event', 'festival', 'DEFAULT'], params: { feature: 'timeline' }, time: at.getTime() },
  });
});

it.each([
  { when: 'the act moves to 21:00', to: '21:00', rings: '20:50' },
  { when: 'the act moves to 18:30', to: '18:30', rings: '18:20' },
  // It is 18:00, and the reminder was due at 17:56: it comes at once.
  { when: 'the act moves to 18:06', to: '18:06', rings: '17:56', says: 'Jazz is starting in 6 minutes' },
  { when: 'the act moves to 17:30', to: '17:30', rings: null },
  { when: 'the event is cancelled', to: '19:00', status: 'DELETED' as const, rings: null },
])('moves or cancels the reminder of an act at 19:00 when $when', async (example) => {
  const { to, status, rings, says } = example;
  const id = reminderNumber('jazz');
  // The notification with number 1 belongs to no slot. It has to survive each step, and it stays
  // first because the fakes below keep the order.
  let pending: Partial<LocalNotification>[] = [{ id: 1 }];
  const schedule = vi.fn(async (reminder: LocalNotification) => {
    pending = [...pending.filter((other) => other.id !== reminder.id), reminder];
    return true;
  });
  const cancel = async (number: number) => void (pending = pending.filter((other) => other.id !== number));
  // `pending` is read at the time of the call, because `schedule` and `cancel` assign a new array
  // to the variable.
  Object.assign(localNotifications, { schedule, cancel, pending: async () => pending });
  // The slot `other` has no start, so `moveSlotReminders` has to skip it.
  const lineUp = (hours: string) => ({ ...festival, timelines: [{ timeslots: [{ id: 'other' }, jazzAt(hours)] }] });

  vi.setSystemTime('2026-03-06T18:00');
  // The user has set no reminder for the act yet, so loading the line-up must not create one.
  await moveSlotReminders(lineUp('19:00'));
  expect(pending).toEqual([{ id: 1 }]);

  // Now the user has a reminder, due at 18:50. The same line-up gives the same due time, so
  // nothing is scheduled again.
  pending.push({ ...slotReminder(jazzAt('19:00'), festival), id, title: 'Zelk Reminder' });
  await moveSlotReminders(lineUp('19:00'));
  expect(schedule).not.toHaveBeenCalled();

  await moveSlotReminders({ ...lineUp(to), status });
  const at = rings && new Date(`2026-03-06T${rings}`);
  const body = says ?? 'Jazz is starting in 10 minutes';
  // `toMatchObject` also compares the length of arrays, so a cancelled reminder must be gone and a
  // moved one must not appear twice.
  expect(pending.slice(1)).toMatchObject(at ? [{ id, at, body, title: 'Zelk Reminder' }] : []);
});
