import { Injectable, inject } from '@angular/core';
import { ownBookings } from 'app/auth/collections/own-bookings';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import type { UserList } from 'app/auth/collections/user-list';
import { bookingReminders, isBookingReminder } from 'app/bookings/reminders/booking-reminders';
import { appReopened$ } from 'app/core/device/app';
import { localNotifications } from 'app/core/device/local-notifications';
import { EventBusService } from 'app/core/event-bus.service';
import { inCallOrder } from 'app/core/in-call-order';
import { LoggerService } from 'app/core/logging/logger.service';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import type { ListSlots } from 'app/core/store/slots';
import { StoreService } from 'app/core/store/store.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { eventReminders, isEventReminder } from 'app/events/attendance/event-reminders';
import { ownEvents } from 'app/events/attendance/own-events';
import { moveSlotReminders } from 'app/events/line-up/slot-reminder';
import { LocalPushService } from 'app/shared/reminders/local-push.service';
import { type PendingReminder, type Reminder, reminderNumber } from 'app/shared/reminders/reminder';

/**
 * The maximum number of reminders for bookings, and the same number for events. iOS allows 64 in total, and the
 * reminders for single acts of an event need some of them.
 */
const mostReminders = 25;

/**
 * Keeps the phone's reminders up to date with the user's bookings and events. Both lists are loaded when the app
 * starts and when the user comes back to it, so that changes on other devices count, too.
 */
@Injectable({ providedIn: 'root' })
export class RemindersService {
  private readonly collections = inject(UserCollectionsService);
  private readonly events = inject(EventBusService);
  private readonly logger = inject(LoggerService);
  private readonly permissions = inject(PermissionsService);
  private readonly reminders = inject(LocalPushService);
  private readonly store = inject(StoreService);

  private readonly inOrder = inCallOrder();

  constructor() {
    this.follow(ownBookings, bookingReminders, isBookingReminder, 'booking:answered');
    // A loaded event contains its line-up. If an act has moved to another time, move the user's reminder for it.
    this.follow(ownEvents, eventReminders, isEventReminder, 'event:changed', ({ event, repeatEvent }) => {
      void moveSlotReminders(event ?? repeatEvent ?? {});
    });
  }

  /** Loads the user's bookings or events (`list`), and updates the phone's reminders whenever they change. */
  private follow<Name extends 'userBookings' | 'userEvents'>(
    list: UserList<Name>,
    remindersOf: (items: ListSlots[Name][]) => Reminder[],
    /** Whether a reminder that is set on the phone is for a record of `list`. */
    isOwn: (reminder: PendingReminder) => boolean,
    /** The event on the app's event bus (`EventBusService`) after which `list` is loaded again. */
    changes: 'booking:answered' | 'event:changed',
    /** Called with each loaded record. */
    onRead?: (item: ListSlots[Name]) => void,
  ): void {
    const read = async () => {
      const items = await this.collections.read(list);
      if (onRead) items?.forEach(onRead);
    };
    this.store.list$(list.name).subscribe(() => {
      this.inOrder(async () => {
        // Only check the permission. The app asks for it at its start, and shouldn't ask again just for a reminder.
        if ((await this.permissions.checkPermissions('local-push')) !== 'granted') return;
        await zonesKnown();
        // Wait until all pages are loaded: records on missing pages would lose their reminders.
        if (this.collections.isWhole(list)) await this.renew(remindersOf(this.store.getList(list.name)!.items), isOwn);
      }).catch((error: unknown) => this.logger.error(error, 'Reminders Service'));
    });
    // Waits until a user is signed in.
    void read();
    const readAgain = () => {
      if (this.store.getObject('currentUser')) void read();
    };
    appReopened$.subscribe(readAgain);
    this.events.subscribe(changes, readAgain);
  }

  private async renew(reminders: Reminder[], isOwn: (reminder: PendingReminder) => boolean): Promise<void> {
    const nearest = reminders.sort((one, other) => one.at.getTime() - other.at.getTime()).slice(0, mostReminders);
    const missing = new Map(nearest.map((reminder) => [reminderNumber(reminder.id), reminder]));
    for (const pending of await localNotifications.pending()) {
      if (!isOwn(pending)) continue;
      if (isSame(pending, missing.get(pending.id))) missing.delete(pending.id);
      else await localNotifications.cancel(pending.id);
    }
    for (const reminder of missing.values()) {
      // Don't schedule reminders for a user who is signing out.
      const isWanted = reminder.at.getTime() > Date.now() && !this.store.isGuest();
      if (isWanted) await this.reminders.scheduleNotification(reminder);
    }
  }
}

/** Whether two reminders have the same time, text and record to open. */
function isSame({ body, extra }: PendingReminder, reminder?: Reminder): boolean {
  const { time, route, params } = reminder?.extra ?? {};
  const hasSameTarget = `${extra?.route}` === `${route}` && extra?.params?.['id'] === params?.['id'];
  return body === reminder?.body && extra?.time === time && hasSameTarget;
}
