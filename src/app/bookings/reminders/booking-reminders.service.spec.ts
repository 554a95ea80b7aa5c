/*
 * Follows one phone through a series of booking lists and checks which reminders it holds after
 * each. A map stands in for the phone's pending notifications, and `remindedOf` puts a list in the
 * store, waits, and returns the texts in the map. The steps build on each other, so their order
 * matters: each starts with the reminders that the step before has left.
 */
import { TestBed } from '@angular/core/testing';
import type { Bookings } from 'app/api/models/booking';
import { UserService } from 'app/auth/user.service';
import { type LocalNotification, localNotifications } from 'app/core/device/local-notifications';
import { setTexts, speak } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { LocalPushService } from 'app/shared/reminders/local-push.service';
import { reminderNumber } from 'app/shared/reminders/reminder';
import af from 'assets/i18n/af.json';
import { BookingRemindersService } from './booking-reminders.service';

/**
 * A reminder without a type in its `extra` is recognized by this English title.
 */
const title = '🗓 Zelk Booking Reminder';

/**
 * An accepted booking made now for 19:00 in so many days. It must be at least two full days ahead,
 * or `reminderOf` returns null.
 */
function booking(id: string, days: number, details: Bookings = {}): Bookings {
  const dateTimestamp = dayjs().add(days, 'day').hour(19).startOf('hour').valueOf();
  return { id, entityTitle: id, status: 'ACTIVE', createdAt: Date.now(), dateTimestamp, ...details };
}

it('the phone reminds of the tables that are accepted, and of no others', async () => {
  let pending = new Map<number, LocalNotification>();
  // `Map.set` returns the map, so this stores the reminder and resolves to true.
  const schedule = vi.fn(async (reminder: LocalNotification) => pending.set(reminder.id, reminder).size > 0);
  Object.assign(localNotifications, {
    schedule,
    pending: async () => [...pending.values()],
    isPending: async (id: number) => pending.has(id),
    cancel: async (id: number) => pending.delete(id),
  });
  // Converts the id with `reminderNumber`, so that the keys in the map match those of `open` and
  // `event` below.
  const scheduleNotification = (reminder: LocalNotification) =>
    schedule({ ...reminder, id: reminderNumber(reminder.id) });
  TestBed.configureTestingModule({
    providers: [
      { provide: LocalPushService, useValue: { scheduleNotification } },
      { provide: LoggerService, useValue: {} },
      { provide: PermissionsService, useValue: { checkPermissions: async () => 'granted' } },
      { provide: UserService, useValue: { getUserBookings: async () => undefined } },
    ],
  });
  // Creating the service is enough: from here on, it is driven by changes of the list in the
  // store.
  TestBed.inject(BookingRemindersService);
  const store = TestBed.inject(StoreService);

  // A `nextToken` of null means that the list is complete. With a token, a booking missing from
  // `items` may be on a later page, so its reminder has to stay.
  async function remindedOf(items: Bookings[], nextToken: string | null = null): Promise<string[]> {
    store.setList('userBookings', { items, nextToken });
    // A timer runs after the promises that are already settling, which gives the service time to
    // update the map.
    await new Promise((resolve) => setTimeout(resolve));
    // Cuts off the English opening, which leaves "Salt is tomorrow at 7:00 pm". A text in another
    // language stays whole.
    return [...pending.values()].map(({ body }) => body.replace('Your Zelk booking at ', ''));
  }

  // An earlier version has set one for a request that is still open, and others have set theirs.
  const [open, event] = [reminderNumber('open'), reminderNumber('event')];
  pending = new Map([
    [open, { id: open, title, body: 'open', at: new Date() }],
    [event, { id: event, title: 'Jazz', body: 'Jazz is tomorrow', at: new Date() }],
  ]);
  const [salt, far] = [booking('Salt', 5), booking('Far', 30)];
  const jazz = 'Jazz is tomorrow';
  const [atSalt, atFar] = ['Salt', 'Far'].map((venue) => `${venue} is tomorrow at 7:00 pm`);
  // The reminder for the open request goes, since its booking is still pending. The one for the
  // jazz event has another title and no booking type, so it isn't touched.
  expect(await remindedOf([salt, booking('open', 6, { status: 'PENDING' }), far])).toEqual([jazz, atSalt, atFar]);
  expect(await remindedOf([salt, far])).toEqual([jazz, atSalt, atFar]);
  // Two calls, for Salt and Far: reading an unchanged booking again must not schedule it again.
  expect(schedule).toHaveBeenCalledTimes(2);

  // The second page isn't read again.
  expect(await remindedOf([salt], 'second page')).toEqual([jazz, atSalt, atFar]);
  const later = dayjs(salt.dateTimestamp).add(1, 'hour').valueOf();
  // Salt now comes last. A map keeps the place of a key that is overwritten, so the old reminder
  // was removed before the new one was set.
  expect(await remindedOf([{ ...salt, dateTimestamp: later }, far])).toEqual([
    jazz,
    atFar,
    'Salt is tomorrow at 8:00 pm',
  ]);
  // Cancelled on another phone.
  expect(await remindedOf([far])).toEqual([jazz, atFar]);

  setTexts('af', af);
  speak('af');
  // The booking is the same, but its reminder is written anew in the language that the user now
  // speaks.
  expect(await remindedOf([far])).toEqual([jazz, expect.stringContaining('Jou Zelk-bespreking by Far is môre')]);
  speak('en');
  // An empty list that is complete removes the last booking reminder, though it was written in
  // Afrikaans.
  expect(await remindedOf([])).toEqual([jazz]);
});
