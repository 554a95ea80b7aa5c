import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getSubscriberStatusQuery, getSubscriberWithTargetQuery } from 'app/api/documents/follows';
import { getLoyaltyCardSummaryQuery } from 'app/api/documents/loyalty-cards';
import { listUpdatesByDateQuery } from 'app/api/documents/updates';
import { ItemType, RecordStatus, SubscriptionType } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { Event } from 'app/api/models/event';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { getLoyaltyCardId } from 'app/api/models/loyalty-card-id';
import type { Subscriber } from 'app/api/models/subscriber';
import type { Update } from 'app/api/models/update';
import { ownFollows } from 'app/auth/collections/own-follows';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { signedInUser } from 'app/auth/signed-in-user';
import { UserService } from 'app/auth/user.service';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { AttendanceService } from 'app/events/attendance/attendance.service';
import { followSlot } from 'app/hearts/follow-record';
import { SubscriptionService } from 'app/hearts/subscription.service';
import { ClaimedOffersService } from 'app/offers/claimed-offers.service';
import { aMonthAgo, upcoming } from 'app/shared/event-dates/upcoming';
import { ReviewService } from 'app/venue/reviews/review.service';
import { filter, firstValueFrom } from 'rxjs';
import { type DashboardSubscriber, followedBy, newsOf } from './dashboard-subscriber';

/** Loads the data for the page of a followed venue or promoter into the store. */
@Injectable({ providedIn: 'root' })
export class UserSubscriptionService extends ApiService {
  private readonly attendances = inject(AttendanceService);
  private readonly claims = inject(ClaimedOffersService);
  private readonly collections = inject(UserCollectionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly follows = inject(SubscriptionService);
  private readonly logger = inject(LoggerService);
  private readonly reviews = inject(ReviewService);
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  /**
   * Counts the user's changes to followed venues and promoters. If this number grows during a load, the response may be
   * stale: load again.
   */
  private changes = 0;

  /**
   * Loads a followed venue or promoter into the store. Until the response arrives, the store contains the copy saved on
   * the device. Resolves to null if the user doesn't follow the venue or promoter any more.
   */
  async getSubscription(id: string): Promise<DashboardSubscriber | null | ErrorType> {
    const slot = followSlot(id);
    void this.readClaims();
    const reading = this.fetchSubscription(id);
    const copy = await firstValueFrom(this.store.getDataFromLocalDb(slot, 'object'));
    if (copy && !this.store.getObject(slot)) this.store.setObject(slot, copy);

    const follow = await reading;
    if (isFailure(follow)) this.logger.error(follow, 'fetchSubscription - UserSubscriptionService');
    else if (follow) this.store.setObject(slot, follow, true);
    else {
      this.store.deleteObject(slot, true);
      this.collections.remove(ownFollows, { id });
    }
    return follow;
  }

  /**
   * Switches the notifications from a followed venue or promoter on or off, then shows the setting that the backend has
   * saved.
   */
  async switchNotifications(follow: DashboardSubscriber): Promise<void> {
    const { id, notificationsEnabled: wereOn } = follow;
    const followed = followedBy(follow);
    const type = follow.publisher ? SubscriptionType.PROMOTER : SubscriptionType.PLACE;
    const made = await firstValueFrom(
      wereOn
        ? this.follows.unsubscribeFromTopic(followed.id!, type, true)
        : this.follows.subscribeToTopic(followed, type),
    );
    const stored = await this.ask(getSubscriberStatusQuery, { id }, 'user');
    const now = orNull(stored) ?? made;
    if (wereOn && now?.notificationsEnabled !== false) {
      void this.feedback.showToast(translate('TOAST.ERRORS.notifications'), { duration: 3000 });
    }
    if (now) this.update(id!, { notificationsEnabled: now.notificationsEnabled });
  }

  /** Writes a change by the user, such as a new review, to the store, so that the page updates at once. */
  update(id: string, changes: Partial<DashboardSubscriber>): void {
    const slot = followSlot(id);
    const follow = this.store.getObject(slot);
    if (follow) this.store.setObject(slot, { ...follow, ...changes }, true);
    this.changes++;
  }

  /** Loads all pages of the user's claimed offers, since the offers of one venue may be on any page. */
  private async readClaims(next = false): Promise<void> {
    await this.claims.getUserOffers(next);
    const { nextToken, error } = this.store.getList('userOffers') ?? {};
    if (nextToken && !error) await this.readClaims(true);
  }

  /**
   * Resolves once the backend has saved that the user follows the venue or promoter. Until then, the user's list
   * contains it with the status "PENDING".
   */
  private isMade(id: string): Promise<unknown> {
    const isPending = (follow: Subscriber) => follow.id === id && follow.status === RecordStatus.PENDING;
    return firstValueFrom(this.store.list$('userPlaces').pipe(filter((list) => !list?.items.some(isPending))));
  }

  private async fetchSubscription(id: string): Promise<DashboardSubscriber | null | ErrorType> {
    await this.isMade(id);
    const { changes } = this;
    const today = dayjs().startOf('day');
    const dateTime = { between: [aMonthAgo(), today.add(60, 'days').valueOf()] };
    const follow = await this.ask(getSubscriberWithTargetQuery, { id, dateTime }, 'user');
    if (isFailure(follow)) return follow;
    const whole = follow && follow.status !== RecordStatus.INACTIVE ? await this.complete(follow) : null;
    return changes === this.changes ? whole : this.fetchSubscription(id);
  }

  private async complete(follow: Subscriber): Promise<DashboardSubscriber | null> {
    const { entity, publisher } = follow;
    const followed = publisher ?? entity;
    if (!followed) return null;
    if (entity) void this.users.getUserBookings();
    const type = publisher ? ItemType.PUBLISHER : ItemType.ENTITY;
    const [review, loyaltyData, updates, events] = await Promise.all([
      this.reviews.checkIfUserHasReviewed(followed.id!, type),
      entity ? this.getLoyaltyData(entity) : null,
      this.getUpdates(newsOf(follow)),
      this.withoutAttended(upcoming(followed.events?.items)),
    ]);
    const repeatEvents = followed.repeatEvents?.items ?? [];
    return { ...follow, hasReviewed: !!orNull(review), loyaltyData, updates, events, repeatEvents };
  }

  private async getLoyaltyData({ publisherId }: Entity): Promise<LoyaltyCard | null> {
    const user = await signedInUser(this.store);
    if (!user || !publisherId) return null;
    const id = getLoyaltyCardId(user.id!, publisherId);
    return orNull(await this.ask(getLoyaltyCardSummaryQuery, { id }, 'user'));
  }

  private async getUpdates(parentId: string): Promise<Update[]> {
    const variables = { parentId, sortDirection: 'DESC' };
    const page = await this.ask(listUpdatesByDateQuery, variables, 'guest');
    return orNull(page)?.items ?? [];
  }

  private async withoutAttended(events: Event[]): Promise<Event[]> {
    const attended = await Promise.all(events.map((event) => this.attendances.isUserAttending(event)));
    // If the app couldn't find out whether the user attends an event, the event stays in the list.
    return events.filter((_, index) => attended[index] !== true);
  }
}
