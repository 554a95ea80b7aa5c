import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import {
  createUserEventMutation,
  getUserEventsQuery,
  updateUserEventMutation,
  userEventQuery,
} from 'app/api/documents/user-events';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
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
import { joinedPrefix } from 'app/core/utils/calendar-entry';
import { CalendarService } from 'app/core/utils/calendar.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { UsageService } from 'app/core/utils/usage.service';
import { type ChosenDate, type When, isGone, whenIs } from 'app/shared/event-dates/when-is';
import { furtherShowId, listedAttendance, newAttendance, revivedAttendance } from './new-attendance';
import { ownEvents } from './own-events';
import { ownWhen } from './own-when';

interface Attendance {
  /** Whether to suppress the toasts that report success or failure. */
  silent?: boolean;
  /** Ids of the user's table requests. */
  tables?: string[];
  /** The occurrence of a repeating event that the user attends. By default, the next occurrence. */
  chosen?: ChosenDate;
}

type Outcome = 'added' | 'known' | 'failed' | 'under way';

/** Saves and finds the events that the signed-in user goes to. */
@Injectable({ providedIn: 'root' })
export class AttendanceService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly taptics = inject(TapticService);
  private readonly calendar = inject(CalendarService);
  private readonly usage = inject(UsageService);
  private readonly analytics = inject(AnalyticsService);

  /** Keys of the events that are being saved, so that a double tap adds an event only once. */
  private readonly adding = new Set<string>();

  /** Whether the user goes to the event. `chosen` selects the occurrence of a repeating event. */
  async isUserAttending(event: AnyEvent, chosen?: ChosenDate): Promise<boolean | ErrorType> {
    const user = await this.user();
    if (!user) return false;
    const record = await this.newRecord(user, event, chosen);
    const found = await this.find(record, event);
    if (isFailure(found)) return found;
    if (found.known) return isGoing(found.known);
    // An occurrence that was moved to another day can only be found in the user's event list. If that list failed to
    // load, it is unknown whether the user goes: return the error, not false.
    return (isListed(record) && this.store.getList('userEvents')?.error) || false;
  }

  /**
   * Adds the event to the user's events and shows a toast. Returns false if the event was already there or adding it
   * failed. To find out whether the user goes, call `isUserAttending`.
   */
  async attendUserToEvent(event: AnyEvent, chosen?: ChosenDate): Promise<boolean> {
    const isAdded = (await this.add(event, { chosen })) === 'added';
    if (isAdded) this.analytics.trackEvent('Save Event');
    return isAdded;
  }

  /**
   * Adds the event to the user's events. Returns whether the user goes to the event, which is also true if it was added
   * earlier.
   */
  async addUserToEvent(event: AnyEvent, attendance: Attendance = {}): Promise<boolean> {
    const outcome = await this.add(event, attendance);
    return outcome === 'added' || outcome === 'known';
  }

  private async add(event: AnyEvent, attendance: Attendance): Promise<Outcome> {
    const { silent, tables, chosen } = attendance;
    const user = await this.user();
    if (!user) return this.apologise(attendance);
    const wanted = await this.newRecord(user, event, chosen);
    const date = `${event.id} ${wanted.eventDate}`;
    if (this.adding.has(date)) return 'under way';

    this.adding.add(date);
    const found = await this.find(wanted, event);
    const { id, known } = isFailure(found) ? { id: wanted.id, known: null } : found;
    const record = { ...wanted, id, createdAt: known?.createdAt ?? wanted.createdAt };
    const outcome = isFailure(found) ? 'failed' : await this.save(record, known);
    this.adding.delete(date);
    // If another user has signed in meanwhile, don't change that user's events or show them a toast.
    if (this.store.getObject('currentUser')?.id !== user.id) return outcome;
    if (outcome === 'failed') return this.apologise(attendance);
    if (outcome === 'added') {
      this.noteDown(event, ownWhen({ ...record, event }));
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

  /**
   * Saves that the user goes to the event. `known` is the existing record if the user was invited or had cancelled. It
   * is updated, since a new record would have the same id.
   */
  private async save(record: UserEvent, known: UserEvent | null): Promise<Outcome> {
    if (known && isGoing(known)) return 'known';
    const saved = await (known
      ? this.ask(updateUserEventMutation, { input: revivedAttendance(record) }, 'user')
      : this.createOnce(createUserEventMutation, record));
    return isFailure(saved) ? 'failed' : 'added';
  }

  private noteDown(event: AnyEvent, when: When | null): void {
    void this.taptics.notification(NotificationType.Success);
    if (when && !isGone(when)) void this.addEventToCalendar(event, when);
    this.usage.addEventCount(event, 'attending');
    this.store.updateCounter('userEvents', 1);
  }

  private confirm(): void {
    void this.feedback.showToast(translate('TOAST.eventConfirm'), {
      duration: 3000,
      position: 'top',
      route: ['tabs', 'tabs', 'account', 'events'],
    });
  }

  private async addEventToCalendar({ title, entity, city }: AnyEvent, { start, end }: When): Promise<void> {
    const place = entity?.title ?? city ?? '';
    if (await this.calendar.addToCalendar(`${joinedPrefix} ${title}`, place, start, end, { silent: true })) {
      void this.taptics.notification(NotificationType.Success);
    }
  }

  private async newRecord(user: User, event: AnyEvent, chosen?: ChosenDate): Promise<UserEvent> {
    await zonesKnown();
    return newAttendance(user, event, whenIs(event, chosen), chosen?.occurenceId ?? undefined);
  }

  /** Finds the user's attendance in the backend. If there is none, `known` is null and `id` is the id for a new one. */
  private async find(record: UserEvent, event: AnyEvent): Promise<{ id: string; known: UserEvent | null } | ErrorType> {
    const { eventDate } = record;
    const [ofDay, ofMoment, id = record.id!] = await Promise.all([
      this.read(record.id!),
      isListed(record)
        ? this.ask(getUserEventsQuery, { id: record.userId, eventDate: { eq: eventDate } }, 'user')
        : null,
      this.listedId(record),
    ]);
    const known = id === record.id ? ofDay : await this.read(id);
    if (isFailure(known)) return known;
    if (isFailure(ofMoment)) return ofMoment;
    // Compare the shows' current start times. The one saved in the user's record may be outdated: if the shows were
    // moved, another show may begin at that time now.
    const isSame = (other: UserEvent) => ownWhen({ ...other, event })?.start.getTime() === eventDate;
    // First look for a record with the same start time. The id isn't reliable: two shows on the same day may have the
    // same id, and earlier versions of the app may have put another day into it.
    const same = ofMoment?.userEvents?.items.find((other) => other.repeatEventId === event.id && isSame(other));
    if (same) return { id: same.id!, known: same };
    if (!isListed(record) || !known || isSame(known)) return { id, known };
    const furtherId = furtherShowId(record, event);
    const further = await this.read(furtherId);
    return isFailure(further) ? further : { id: furtherId, known: further };
  }

  /**
   * Finds the id of the user's record for an occurrence, in the user's event list. The id can't be calculated: it
   * contains the original day, and the organiser may have moved the occurrence since.
   */
  private async listedId(record: UserEvent): Promise<string | undefined> {
    if (!isListed(record)) return undefined;
    const list = this.store.getList('userEvents');
    if (!list || list.error) await this.collections.read(ownEvents);
    const { repeatEventOccurenceId: date } = record;
    return this.store.getList('userEvents')?.items.find((other) => other.repeatEventOccurenceId === date)?.id;
  }

  private read(id: string): Promise<UserEvent | null | ErrorType> {
    return this.ask(userEventQuery, { id }, 'user');
  }

  /**
   * The signed-in user; null for a guest. Right after the app has started, waits until it is known whether the user is
   * signed in.
   */
  private async user(): Promise<User | null> {
    return (await firstNotNull(this.store.key$('authenticated'))) ? signedInUser(this.store) : null;
  }
}

/** Whether the occurrence of a repeating event has its own record in the backend. */
const isListed = ({ repeatEventOccurenceId }: UserEvent) => repeatEventOccurenceId !== 'na';
