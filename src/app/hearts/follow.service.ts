import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { followStatusQuery } from 'app/api/documents/follows';
import { RecordStatus } from 'app/api/enums/app-enums';
import { isFailure } from 'app/api/error-type';
import { ownFollows } from 'app/auth/collections/own-follows';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { NotificationType } from 'app/core/device/haptics';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { TapticService } from 'app/core/taptic.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type VenueOrPromoter, isPromoter } from 'app/core/utils/helpers/venue-or-promoter';
import { UsageService } from 'app/core/utils/usage.service';
import { firstValueFrom } from 'rxjs';
import { followType, getSubscriberId } from './follow-record';
import { SubscriptionService } from './subscription.service';

/** Reads and changes what the user follows, for the pages of venues and promoters. */
@Injectable({ providedIn: 'root' })
export class FollowService extends ApiService {
  private readonly analytics = inject(AnalyticsService);
  private readonly collections = inject(UserCollectionsService);
  private readonly usage = inject(UsageService);
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);
  private readonly subscriptions = inject(SubscriptionService);
  private readonly taptics = inject(TapticService);

  /** The id of the user's follow if the store lists it, else null. Sends no request. */
  knownFollow(followed: VenueOrPromoter): string | null {
    const userId = this.store.getObject('currentUser')?.id;
    const id = userId && getSubscriberId(userId, followType(followed), followed.id!);
    return this.store.getList('userPlaces')?.items.some((follow) => follow.id === id) ? id! : null;
  }

  /** The id of the user's follow; null if there is none, false if the request failed. */
  async isSubscribed(followed: VenueOrPromoter): Promise<string | null | false> {
    const isSignedIn = await firstNotNull(this.store.key$('authenticated'));
    if (!isSignedIn) return null;
    const user = await firstNotNull(this.store.object$('currentUser'));
    const id = getSubscriberId(user.id!, followType(followed), followed.id!);
    await this.subscriptions.settled(followed);
    const known = this.knownFollow(followed);
    const follow = await this.ask(followStatusQuery, { id }, 'user');
    if (isFailure(follow)) return false;
    if (follow && follow.status !== RecordStatus.INACTIVE) return follow.id!;
    // The user has unfollowed on another phone, so remove the follow from the list on this phone.
    if (known) this.collections.remove(ownFollows, { id }, 'read');
    return null;
  }

  /** Returns the id of the new or existing follow; null if following failed. */
  async addToFavorites(followed: VenueOrPromoter): Promise<string | null> {
    const known = this.knownFollow(followed);
    if (known) {
      void this.feedback.showToast(translate('TOAST.duplicateSubMessage'));
      return known;
    }
    const message = translate('TOAST.addedToSubsMessage');
    void this.feedback.showToast(message, { duration: 2000, route: ['subscriptions'], cssClass: 'toast-css' });
    void this.taptics.notification(NotificationType.Success);
    const type = followType(followed);
    const follow = await firstValueFrom(this.subscriptions.subscribeToTopic(followed, type));
    if (!follow) return null;
    this.analytics.trackEvent('Favourited', { entity: followed, type });
    if (isPromoter(followed)) {
      this.usage.addCount(followed.id!, followed.id!, 'PUBLISHER', 'follows', 'promoter', 1);
    } else {
      this.usage.addVenueCount(followed, 'follows');
    }
    this.store.updateCounter('subscriptions', 1);
    return follow.id!;
  }

  /** Unfollows the venue or promoter after asking the user. Returns null if the user still follows. */
  async removeFromFavorites(followed: VenueOrPromoter): Promise<string | null> {
    return (await this.subscriptions.askAndUnfollow(followed))?.id ?? null;
  }
}
