import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { createUserEventMutation, updateUserEventMutation, userEventQuery } from 'app/api/documents/user-events';
import { RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { isGoing } from 'app/api/models/is-going';
import type { User } from 'app/api/models/user';
import type { UserEvent } from 'app/api/models/user-event';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { signedInUser } from 'app/auth/signed-in-user';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { NotificationType } from 'app/core/device/haptics';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { TapticService } from 'app/core/taptic.service';
import { CalendarService } from 'app/core/utils/calendar.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { type EventDate, eventDate, isOver } from 'app/shared/event-dates/event-date';
import { LocalPushService } from 'app/shared/reminders/local-push.service';
import { attendedDate } from './attended-date';
import { listedAttendance, newAttendance } from './new-attendance';
import { ownEvents } from './own-events';
import { reminderId } from './reminder-id';
import { reminderTime } from './reminder-time';

interface Attendance {
  /** The user hears nothing, whether it works or not. */
  silent?: boolean;
  /** Ids of the user's table requests. */
  tables?: string[];
  /** The date on which the user goes to a repeating event; without one, its next date. */
  date?: Date | null;
  occurrence?: Occurence;
}

type Outcome = 'added' | 'known' | 'failed' | 'under way';

/** The events that the signed-in user goes to. */
@Injectable({ providedIn: 'root' })
export class AttendanceService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly taptics = inject(TapticService);
  private readonly calendar = inject(CalendarService);
  private readonly reminders = inject(LocalPushService);
  private readonly usage = inject(UsageService);
  private readonly analytics = inject(AnalyticsService);

  /** Ids of the attendances that are being written. */
  private readonly adding = new Set<string>();

  /** False also when the backend doesn't answer. `date` tells which date of a repeating event is meant. */
  async isUserAttending(event: AnyEvent, date?: Date | null): Promise<boolean> {
    const user = await this.user();
    if (!user) return false;
    const { id } = newAttendance(user, event, attendedDate(event, date)?.start);
    const found = await this.find(id!);
    return !!found && !isFailure(found) && isGoing(found);
  }

  /**
   * Adds the event to the user's events, and tells the user. False when it was among them before, or when that failed:
   * `isUserAttending` tells which.
   */
  async attendUserToEvent(event: AnyEvent, date?: Date | null): Promise<boolean> {
    const isAdded = (await this.add(event, { date })) === 'added';
    if (isAdded) this.analytics.trackEvent('Save Event');
    return isAdded;
  }

  /** Tells whether the user goes to the event now. */
  async addUserToEvent(event: AnyEvent, attendance: Attendance = {}): Promise<boolean> {
    const outcome = await this.add(event, attendance);
    return outcome === 'added' || outcome === 'known';
  }

  /** The phone's reminders follow events that were moved, and go with those that were called off. */
  async renewReminders(userEvents: UserEvent[]): Promise<void> {
    for (const { event, eventDate: firstDate } of userEvents) {
      const start = event && eventDate(event)?.start;
      const isOff = event?.status === RecordStatus.DELETED;
      if (!start || (!isOff && start.getTime() === firstDate)) continue;
      const id = reminderId(event, start);
      if (!(await this.reminders.isAlreadyPending(id))) continue;
      await this.reminders.cancelNotification(id);
      if (!isOff) await this.scheduleLocalEventNotification(event, start);
    }
  }

  private async add(event: AnyEvent, attendance: Attendance): Promise<Outcome> {
    const { silent, tables, date, occurrence } = attendance;
    const user = await this.user();
    if (!user) return this.apologise(attendance);
    const when = attendedDate(event, date, occurrence);
    const record = newAttendance(user, event, when?.start, occurrence?.id);
    if (this.adding.has(record.id!)) return 'under way';

    this.adding.add(record.id!);
    const outcome = await this.save(record);
    this.adding.delete(record.id!);
    // Somebody else may have signed in meanwhile.
    if (this.store.getObject('currentUser')?.id !== user.id) return outcome;
    if (outcome === 'failed') return this.apologise(attendance);
    if (outcome === 'added') {
      this.noteDown(event, when);
      this.collections.add(ownEvents, listedAttendance(record, user, event, tables));
      if (!silent) this.confirm();
    }
    return outcome;
  }

  private apologise({ silent }: Attendance): Outcome {
    if (!silent && !this.store.isGuest()) {
      const header = translate('COMMON.oooops');
      void this.feedback.showToast(translate('EVENTS.addFailed'), { duration: 3000, header });
    }
    return 'failed';
  }

  /** The backend creates an id only once, so an attendance that the user has ended, or is invited to, comes to life. */
  private async save(record: UserEvent): Promise<Outcome> {
    const { id, status, subscriptionActive } = record;
    const found = await this.find(id!);
    if (isFailure(found)) return 'failed';
    if (found && isGoing(found)) return 'known';
    const input = { id, status, subscriptionActive };
    const saved = await (found
      ? this.ask(updateUserEventMutation, { input }, 'user')
      : this.createOnce(createUserEventMutation, record));
    return isFailure(saved) ? 'failed' : 'added';
  }

  private noteDown(event: AnyEvent, when: EventDate | null): void {
    void this.taptics.notification(NotificationType.Success);
    if (when && !isOver(when)) void this.addEventToCalendar(event, when);
    this.usage.addEventCount(event, 'attending');
    if (when) void this.scheduleLocalEventNotification(event, when.start);
    this.store.updateCounter('userEvents', 1);
  }

  private confirm(): void {
    void this.feedback.showToast(translate('TOAST.eventConfirm'), {
      duration: 3000,
      position: 'top',
      route: ['tabs', 'tabs', 'account', 'events'],
    });
  }

  private async addEventToCalendar({ title, entity, city }: AnyEvent, { start, end }: EventDate): Promise<void> {
    const place = entity?.title ?? city ?? '';
    if (await this.calendar.addToCalendar(`Zelk Event: ${title}`, place, start, end, { silent: true })) {
      void this.taptics.notification(NotificationType.Success);
    }
  }

  private async scheduleLocalEventNotification(event: AnyEvent, start: Date): Promise<void> {
    const { id, type, title, entity } = event;
    const at = reminderTime(start);
    if (!at) return;
    const body = translate('LOCALPUSH.eventReminder', { place: entity?.title ?? title, event: title });
    const extra = { route: ['event', id!, type!] };
    await this.reminders.scheduleNotification({ id: reminderId(event, start), title: title!, body, at, extra });
  }

  private find(id: string): Promise<UserEvent | null | ErrorType> {
    return this.ask(userEventQuery, { id }, 'user');
  }

  /** The first page may ask while the sign-in still goes on. */
  private async user(): Promise<User | null> {
    return (await firstNotNull(this.store.key$('authenticated'))) ? signedInUser(this.store) : null;
  }
}
