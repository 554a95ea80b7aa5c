import { Injectable, inject } from '@angular/core';
import type { Bookings } from 'app/api/models/booking';
import type { PagedList } from 'app/api/models/paged-list';
import { UserService } from 'app/auth/user.service';
import { appStateChange$ } from 'app/core/device/app';
import { localNotifications } from 'app/core/device/local-notifications';
import { EventBusService } from 'app/core/event-bus.service';
import { inCallOrder } from 'app/core/in-call-order';
import { LoggerService } from 'app/core/logging/logger.service';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { LocalPushService } from 'app/shared/reminders/local-push.service';
import { reminderNumber } from 'app/shared/reminders/reminder';
import { isBookingReminder, longestNotice, reminderOf } from './booking-reminder';

/**
 * Keeps the phone's reminders in step with the user's list of bookings. The list is read for them when the app starts,
 * when the user comes back, and when a venue answers: so they also follow what has happened elsewhere.
 */
@Injectable({ providedIn: 'root' })
export class BookingRemindersService {
  private readonly logger = inject(LoggerService);
  private readonly permissions = inject(PermissionsService);
  private readonly reminders = inject(LocalPushService);
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  private readonly inOrder = inCallOrder();

  constructor() {
    this.store.list$('userBookings').subscribe((bookings) => {
      if (!bookings || bookings.error) return;
      this.inOrder(() => this.follow(bookings)).catch((error: unknown) =>
        this.logger.error(error, 'Booking Reminders Service'),
      );
    });
    appStateChange$.subscribe(({ isActive }) => isActive && this.read());
    inject(EventBusService).subscribe('booking:answered', () => this.read());
    // Waits until somebody is signed in.
    void this.users.getUserBookings();
  }

  private read(): void {
    if (this.store.getObject('currentUser')) void this.users.getUserBookings();
  }

  private async follow({ items, nextToken }: PagedList<Bookings>): Promise<void> {
    // The start has asked for the permission already. A reminder alone is no reason to ask again.
    if ((await this.permissions.checkPermissions('local-push')) !== 'granted') return;
    const wanted = new Map(items.map((booking) => [reminderNumber(booking.id!), reminderOf(booking)]));
    const lastRead = nextToken ? Math.max(...items.map(({ dateTimestamp }) => dateTimestamp!)) : Infinity;
    for (const { id, title, body, extra } of await localNotifications.pending()) {
      if (!isBookingReminder(title, extra)) continue;
      const reminder = wanted.get(id);
      // Its booking stands on a page that hasn't been read.
      if (reminder === undefined && extra?.time > lastRead - longestNotice) continue;
      if (reminder?.body === body && reminder?.extra?.time === extra?.time) wanted.delete(id);
      else await localNotifications.cancel(id);
    }
    for (const reminder of wanted.values()) if (reminder) await this.reminders.scheduleNotification(reminder);
  }
}
