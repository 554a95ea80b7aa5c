import { Injectable, computed, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { backendEnv } from 'app/api/backend-env';
import { listUpdatesByDateQuery } from 'app/api/documents/updates';
import {
  deleteUserEventMutation,
  toggleUserEventSubscriptionQuery,
  updateUserEventMutation,
  userEventQuery,
} from 'app/api/documents/user-events';
import { RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure, orNull } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import type { AnyEvent } from 'app/api/models/any-event';
import type { PagedList } from 'app/api/models/paged-list';
import type { PushSubscription } from 'app/api/models/push-subscription';
import type { Update } from 'app/api/models/update';
import type { UserEvent } from 'app/api/models/user-event';
import { knownList } from 'app/auth/collections/saved-list';
import { type ChangeSource, UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { signedInUser } from 'app/auth/signed-in-user';
import { NotificationType } from 'app/core/device/haptics';
import { isNative } from 'app/core/device/platform';
import { EventBusService } from 'app/core/event-bus.service';
import { inCallOrder } from 'app/core/in-call-order';
import { translate } from 'app/core/language/texts';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { TapticService } from 'app/core/taptic.service';
import { CalendarService } from 'app/core/utils/calendar.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { AttendanceService } from 'app/events/attendance/attendance.service';
import { ownEvents } from 'app/events/attendance/own-events';
import { categoryImage } from 'app/events/category-image';
import { moveSlotReminders } from 'app/events/line-up/slot-reminder';
import { CategoriesService } from 'app/search/categories/categories.service';
import { firstValueFrom } from 'rxjs';
import { calendarKeys } from './calendar-keys';
import {
  type ListedOwnEvent,
  type OwnEvent,
  type OwnEventChange,
  eventsToCome,
  lacksNotifications,
  ownEventSlot,
} from './own-event';

/**
 * Loads and changes the events that the signed-in user goes to or is invited to. They are in the store's list
 * `userEvents`. An event whose page was opened also has a store object of its own.
 */
@Injectable({ providedIn: 'root' })
export class MyEventsService extends ApiService {
  private readonly attendance = inject(AttendanceService);
  private readonly calendar = inject(CalendarService);
  private readonly categories = inject(CategoriesService);
  private readonly collections = inject(UserCollectionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly permissions = inject(PermissionsService);
  private readonly store = inject(StoreService);
  private readonly taptics = inject(TapticService);

  private readonly listed = slot(this.store.list$('userEvents'));

  private readonly inOrder = inCallOrder();
  /** For each event, the function that runs the user's answers to its invitation in call order. */
  private readonly answers = new Map<string, ReturnType<typeof inCallOrder>>();
  /**
   * The number of changes to the user's events so far. If it has grown during a request, the response may be out of
   * date.
   */
  private changes = 0;

  /** The user's events that aren't over; null until the list is loaded. */
  readonly userEvents = computed((): PagedList<ListedOwnEvent> | null => {
    const page = this.listed();
    return page && { ...page, items: eventsToCome(page.items) };
  });

  constructor() {
    super();
    inject(EventBusService).subscribe('event:changed', () => this.changes++);
  }

  /** Reloads the list of the user's events or, with `next`, loads its next page. */
  async fetchUserEvents(next = false): Promise<void> {
    await this.collections.read(ownEvents, next);
  }

  /**
   * Loads an event and its updates into the store object `ownEventSlot(id)`. Until the event has loaded, this object
   * contains the copy saved on the phone. Resolves to null if the event no longer exists.
   */
  async getUserEvent(id: string): Promise<OwnEvent | null | ErrorType> {
    const name = ownEventSlot(id);
    this.store.setObject(name, await this.knownEvent(id));
    const before = this.changes;
    const withOwn = this.collections.changesOf(ownEvents).latest();
    const answer = await this.ask(userEventQuery, { id }, 'user');
    if (isFailure(answer)) return answer;
    const found = withOwn(answer ? [answer] : []).find((userEvent) => userEvent.id === id);
    const event = found?.event ?? found?.repeatEvent;
    if (!event) {
      this.forget(id, 'read');
      return null;
    }
    void moveSlotReminders(event);
    const [pictured, updates] = await Promise.all([this.withPicture(event), this.newsOf({ ...found!, event })]);
    // The user's events have changed during the request, so the response may be out of date: load the event again.
    if (this.changes !== before) return this.getUserEvent(id);
    const ownEvent = { ...found!, event: pictured, updates };
    this.store.setObject(name, ownEvent, true);
    this.collections.update(ownEvents, ownEvent, 'read');
    return ownEvent;
  }

  /** Loads only the updates about the event, and adds them to the event that `getUserEvent` has loaded. */
  async readNews(ownEvent: OwnEvent): Promise<OwnEvent['updates']> {
    const updates = await this.newsOf(ownEvent);
    const name = ownEventSlot(ownEvent.id!);
    const known = this.store.getObject(name);
    if (known) this.store.setObject(name, { ...known, updates }, true);
    return updates;
  }

  getUpdates(eventId: string, kind: 'event' | 'repeat-event'): Promise<PagedList<Update> | ErrorType> {
    const variables = { parentId: `${kind}-${eventId}`, sortDirection: 'DESC' };
    return this.ask(listUpdatesByDateQuery, variables, 'guest');
  }

  /**
   * Turns the event's notifications on or off on all the user's phones. Resolves to the changed fields; null on a
   * failure.
   */
  toggleEventSubscription(type: 'subscribe' | 'unsubscribe', userEvent: OwnEvent): Promise<OwnEventChange | null> {
    return this.inOrder(() => this.switchNotifications(type, this.latest(userEvent)));
  }

  /** Turns the event's notifications on automatically if some phones of the user should get them, but don't. */
  async activeNotificationsForNewUser(userEvent: OwnEvent): Promise<void> {
    if (!isNative || (await this.permissions.checkPermissions('push')) !== 'granted') return;
    const phones = (await signedInUser(this.store))?.pushTokens ?? [];
    await this.inOrder(async () => {
      const latest = this.latest(userEvent);
      if (lacksNotifications(latest, phones)) await this.switchNotifications('subscribe', latest, true);
    });
  }

  /** Resolves to the changed event. On a failure, the user sees a toast, and the result is null. */
  updateUserEvent(userEvent: OwnEvent, changes: OwnEventChange): Promise<OwnEvent | null> {
    const id = userEvent.id!;
    // If the user declines and quickly accepts, the first request could otherwise end last, and the user would have
    // declined.
    const inOrder = this.answers.get(id) ?? inCallOrder();
    this.answers.set(id, inOrder);
    return inOrder(() => this.saveChanges(userEvent, changes));
  }

  /** Deletes an event from the user's events, and resolves to whether that worked. If not, the user sees a toast. */
  async deleteUserEvent(userEvent: OwnEvent): Promise<boolean> {
    const { id } = userEvent;
    const isDeleted = await this.feedback.whileLoading(translate('PROFILE.MY-EVENTS.removing'), async () => {
      await this.inOrder(async () => {
        const latest = this.latest(userEvent);
        // Turn the notifications off first: once the event is deleted, that is no longer possible.
        if (latest.pushSubscriptions?.length) await this.switchNotifications('unsubscribe', latest);
      });
      return !(await this.deleteOnce(deleteUserEventMutation, id!));
    });
    void this.taptics.notification(isDeleted ? NotificationType.Success : NotificationType.Error);
    if (isDeleted) {
      this.removeFromCalendar(userEvent);
      this.forget(id!);
    } else {
      const message = translate('PROFILE.MY-EVENTS.removeFailed');
      void this.feedback.showToast(message, { duration: 3000, header: translate('COMMON.oooops') });
    }
    return isDeleted;
  }

  private async saveChanges(userEvent: OwnEvent, changes: OwnEventChange): Promise<OwnEvent | null> {
    const { id, createdAt, eventDate, repeatEventId, eventId } = userEvent;
    const isDeclined = changes.status === RecordStatus.INACTIVE;
    const changed = { subscriptionActive: !isDeclined, ...changes };
    const input = { id, createdAt, eventDate, repeatEventId, eventId, ...changed, updatedAt: Date.now() };
    const answer = await this.ask(updateUserEventMutation, { input }, 'user');
    if (isFailure(answer) && !(await this.hasStatus(id!, changes.status))) {
      void this.feedback.showToast(translate('COMMON.wentWrong'), { duration: 2000 });
      return null;
    }
    this.change(id!, changed);
    const isListed = this.store.getList('userEvents')?.items.some((listed) => listed.id === id);
    if (isDeclined) this.removeFromCalendar(userEvent);
    // The list may have been loaded before the user was invited.
    else if (!isListed) this.collections.add(ownEvents, { ...userEvent, ...changed });
    return { ...userEvent, ...changed };
  }

  /**
   * Whether the event has this status in the backend. If so, the request to change the status did succeed, although its
   * response was lost.
   */
  private async hasStatus(id: string, status: UserEvent['status']): Promise<boolean> {
    const found = orNull(await this.ask(userEventQuery, { id }, 'user'));
    return !!found && found.status === status;
  }

  /** `updateCheck` tells the backend that the app has asked for the change, not the user. */
  private async switchNotifications(
    type: 'subscribe' | 'unsubscribe',
    { id, event, pushSubscriptions }: OwnEvent,
    updateCheck = false,
  ): Promise<OwnEventChange | null> {
    const input = JSON.stringify({
      userEventId: id,
      type,
      eventType: event.type,
      eventId: event.id,
      tokens: this.store.getObject('currentUser')?.pushTokens ?? [],
      updateCheck,
      pushSubscriptions: pushSubscriptions ?? [],
      env: backendEnv,
    });
    const sent = await this.ask(toggleUserEventSubscriptionQuery, { input }, 'user');
    const answer = readAnswer<{ statusCode: number; body?: string }>(sent);
    if (isFailure(answer) || answer.statusCode !== 200) return null;
    const subscribed = orNull(readAnswer<PushSubscription[]>(answer.body)) ?? [];
    const changes = { subscriptionActive: type === 'subscribe', pushSubscriptions: subscribed };
    this.change(id!, changes);
    return changes;
  }

  /** The event with all changes made since the page has loaded it. The store's list contains the latest changes. */
  private latest(userEvent: OwnEvent): OwnEvent {
    const opened = this.store.getObject(ownEventSlot(userEvent.id!));
    const listed = this.store.getList('userEvents')?.items.find(({ id }) => id === userEvent.id);
    return { ...userEvent, ...opened, ...listed, event: userEvent.event };
  }

  /**
   * The event as its page last showed it or, if that page was never opened, as it is in the list of the user's events.
   */
  private async knownEvent(id: string): Promise<OwnEvent | null> {
    const name = ownEventSlot(id);
    const list = await knownList(this.store, 'userEvents');
    const opened = this.store.getObject(name) ?? (await firstValueFrom(this.store.getDataFromLocalDb(name, 'object')));
    const listed = list?.items.find((userEvent) => userEvent.id === id);
    const event = listed?.event ?? listed?.repeatEvent;
    if (!opened) return event ? { ...listed, event } : null;
    // The list is loaded more often than the event's page, so it may already contain the new date of a rescheduled
    // event.
    const hasChanged = !!event?.updatedAt && event.updatedAt > (opened.event.updatedAt ?? '');
    return hasChanged ? { ...opened, event: { ...opened.event, ...datesOf(event) } } : opened;
  }

  /** Loads the updates about the event. On a failure, returns the updates that were loaded before, with an `error`. */
  private async newsOf({ id, event, repeatEvent }: OwnEvent): Promise<PagedList<Update>> {
    const answer = await this.getUpdates(event.id!, repeatEvent ? 'repeat-event' : 'event');
    if (!isFailure(answer)) return answer;
    const known = this.store.getObject(ownEventSlot(id!))?.updates;
    return { items: [], nextToken: null, ...known, error: answer };
  }

  /** The event with its own picture, or else that of its category. */
  private async withPicture(event: AnyEvent): Promise<OwnEvent['event']> {
    const image = await categoryImage(event, this.categories);
    return image ? { ...event, imagePrefixType: 'categories', images: [image] } : event;
  }

  private change(id: string, change: OwnEventChange): void {
    this.changes++;
    const name = ownEventSlot(id);
    const known = this.store.getObject(name);
    if (known) this.store.setObject(name, { ...known, ...change }, true);
    this.collections.update(ownEvents, { id, ...change });
  }

  /** Removes an event that the user no longer goes to from the phone's calendar. */
  private removeFromCalendar(userEvent: OwnEvent): void {
    const latest = this.latest(userEvent);
    void zonesKnown().then(() => this.calendar.removeFromCalendar(calendarKeys(latest)));
  }

  private forget(id: string, source?: ChangeSource): void {
    this.changes++;
    this.collections.remove(ownEvents, { id }, source);
    this.store.deleteObject(ownEventSlot(id), true);
  }
}

/** The fields that say when an event is on. */
function datesOf(event: AnyEvent): AnyEvent {
  const { dateTime, startDate, endDate, daysOfWeek, startTime, endTime, occurencesRules, occurences } = event;
  return { dateTime, startDate, endDate, daysOfWeek, startTime, endTime, occurencesRules, occurences };
}
