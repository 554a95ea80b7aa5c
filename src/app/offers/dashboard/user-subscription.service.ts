/*
 * Loads a follow in two steps: first the record with its venue or promoter, then the review,
 * loyalty card, updates and events that belong to it. Meanwhile, a stored copy can fill the slot,
 * until the loaded follow replaces it. A failure of either step is returned as an `ErrorType`,
 * whereas a missing card or failed updates only leave their part empty.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getSubscriberWithTargetQuery } from 'app/api/documents/follows';
import { getLoyaltyCardSummaryQuery } from 'app/api/documents/loyalty-cards';
import { listUpdatesByDateQuery } from 'app/api/documents/updates';
import { ItemType, RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { Event } from 'app/api/models/event';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { PagedList } from 'app/api/models/paged-list';
import type { Subscriber } from 'app/api/models/subscriber';
import type { Update } from 'app/api/models/update';
import { signedInUser } from 'app/auth/signed-in-user';
import { UserService } from 'app/auth/user.service';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { AttendanceService } from 'app/events/attendance/attendance.service';
import { getLoyaltyCardId } from 'app/loyalty/loyalty-card-id';
import { followSlot } from 'app/venue/following/follow';
import { ReviewService } from 'app/venue/reviews/review.service';
import { firstValueFrom, from, of, timeout } from 'rxjs';
import type { DashboardSubscriber } from './dashboard-subscriber';

/**
 * In milliseconds, for each of the two steps, so loading a follow can take up to ten seconds.
 */
const longestWait = 5000;

/** Gathers what the page of a follow shows, and keeps it in the follow's slot. */
@Injectable({ providedIn: 'root' })
export class UserSubscriptionService extends ApiService {
  private readonly attendances = inject(AttendanceService);
  private readonly logger = inject(LoggerService);
  private readonly reviews = inject(ReviewService);
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  /** Shows the phone's copy until the follow is there. Answers with it; null when there is no such follow. */
  async getSubscription(id: string): Promise<DashboardSubscriber | null | ErrorType> {
    const slot = followSlot(id);
    this.readUserLists();
    // Started before the copy is read, so that reading the copy doesn't delay the request.
    const reading = this.fetchSubscription(id);
    const copy = await firstValueFrom(this.store.getDataFromLocalDb(slot, 'object'));
    // Fills only an empty slot, so the copy can't overwrite what is already shown.
    if (copy && !this.store.getObject(slot)) this.store.setObject(slot, copy);

    const follow = await reading;
    // After a failure or a null, the slot keeps what it has.
    if (isFailure(follow)) this.logger.error(follow, 'fetchSubscription - UserSubscriptionService');
    else if (follow) this.store.setObject(slot, follow, true);
    return follow;
  }

  /** What the user has there is found in these lists; only their own pages load them otherwise. */
  private readUserLists(): void {
    if (!this.store.getList('userOffers')) void this.users.getUserOffers();
    if (!this.store.getList('userBookings')) void this.users.getUserBookings();
  }

  private async fetchSubscription(id: string): Promise<DashboardSubscriber | null | ErrorType> {
    const today = dayjs().startOf('day');
    // Counts from the start of today, so events from earlier today are included. On 1 March, the
    // range ends at the start of 30 April.
    const dateTime = { between: [today.valueOf(), today.add(60, 'days').valueOf()] };
    const follow = await inTime(
      this.ask<Subscriber | null>(getSubscriberWithTargetQuery, { id, dateTime }, 'getSubscriber', 'user'),
    );
    if (isFailure(follow)) return follow;
    // An inactive follow counts as missing, just like a null response.
    return follow && follow.status !== RecordStatus.INACTIVE ? inTime(this.complete(follow)) : null;
  }

  /**
   * The publisher takes precedence if the follow has both. The loyalty card depends on the venue
   * alone, so a follow without one has no card.
   */
  private async complete(follow: Subscriber): Promise<DashboardSubscriber | null> {
    const { entity, publisher } = follow;
    const followed = publisher ?? entity;
    if (!followed) return null;
    const type = publisher ? ItemType.PUBLISHER : ItemType.ENTITY;
    // The four requests don't need each other's results, so they run together and take as long as
    // the slowest.
    const [review, loyaltyData, updates, events] = await Promise.all([
      this.reviews.checkIfUserHasReviewed(followed.id!, type),
      entity ? this.getLoyaltyData(entity) : null,
      this.getUpdates(`${publisher ? 'promoter' : 'entity'}-${followed.id}`),
      this.withoutAttended(followed.events?.items ?? []),
    ]);
    const repeatEvents = followed.repeatEvents?.items ?? [];
    return { ...follow, hasReviewed: !!orNull(review), loyaltyData, updates, events, repeatEvents };
  }

  /**
   * Gives null without a request if nobody is signed in or the venue has no publisher, because the
   * card's id is made from both ids.
   */
  private async getLoyaltyData({ publisherId }: Entity): Promise<LoyaltyCard | null> {
    const user = await signedInUser(this.store);
    if (!user || !publisherId) return null;
    const id = getLoyaltyCardId(user.id!, publisherId);
    return orNull(await this.ask<LoyaltyCard | null>(getLoyaltyCardSummaryQuery, { id }, 'getLoyaltyCard', 'user'));
  }

  /**
   * The parent's id carries its kind: a venue with the id 7 is "entity-7". Only one page is read.
   */
  private async getUpdates(parentId: string): Promise<Update[]> {
    const variables = { parentId, sortDirection: 'DESC' };
    const page = await this.ask<PagedList<Update>>(listUpdatesByDateQuery, variables, 'listUpdatesByDate', 'guest');
    return orNull(page)?.items ?? [];
  }

  private async withoutAttended(events: Event[]): Promise<Event[]> {
    // `Promise.all` keeps the order, so each answer has the same index as its event.
    const attended = await Promise.all(events.map((event) => this.attendances.isUserAttending(event)));
    return events.filter((_, index) => !attended[index]);
  }
}

/**
 * Gives the answer, or `ErrorType.NETWORK` if it takes too long. The request itself isn't
 * cancelled; its late answer is ignored.
 */
const inTime = <T>(answer: Promise<T>): Promise<T | ErrorType> =>
  firstValueFrom(from(answer).pipe(timeout({ first: longestWait, with: () => of(ErrorType.NETWORK) })));
