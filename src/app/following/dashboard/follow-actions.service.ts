import { Injectable, inject } from '@angular/core';
import { type Params, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { ItemType } from 'app/api/enums/app-enums';
import { BookingDispatchService } from 'app/bookings/ways/booking-dispatch.service';
import { ShareService } from 'app/core/utils/share.service';
import { stackPage } from 'app/shared/page/stack-page';
import { VenueActionsService } from 'app/venue/entity/venue-actions.service';
import { ReviewService } from 'app/venue/reviews/review.service';
import { VenueSharingService } from 'app/venue/venue-sharing.service';
import { type DashboardSubscriber, followedBy } from './dashboard-subscriber';
import { UserSubscriptionService } from './user-subscription.service';

/** Actions on a followed venue or promoter, shared by its page and the sections of this page. */
@Injectable({ providedIn: 'root' })
export class FollowActionsService {
  private readonly bookings = inject(BookingDispatchService);
  private readonly follows = inject(UserSubscriptionService);
  private readonly navigation = inject(NavController);
  private readonly reviews = inject(ReviewService);
  private readonly router = inject(Router);
  private readonly sharing = inject(ShareService);
  private readonly venues = inject(VenueActionsService);
  private readonly venueSharing = inject(VenueSharingService);

  /** Opens the public page of the venue or promoter. */
  openProfile({ entity, publisher }: DashboardSubscriber): void {
    const page = publisher ? ['promoter', publisher.id] : ['place', entity!.id];
    void this.navigation.navigateForward([...page, stackPage(this.router)]);
  }

  /**
   * Starts a booking at the venue. Does nothing for a promoter. If the user has opened a booking link, `params` are the
   * parameters of this link.
   */
  book({ entity }: DashboardSubscriber, params?: Params): void {
    if (entity) void this.bookings.open(entity, params);
  }

  async review(follow: DashboardSubscriber): Promise<void> {
    const isWritten = await this.reviews.write(followedBy(follow));
    if (isWritten) this.follows.update(follow.id!, { hasReviewed: true });
  }

  share({ entity, publisher }: DashboardSubscriber): void {
    if (!publisher) return this.venueSharing.share(entity!);
    const promoter = { ...publisher, title: publisher.businessName };
    void this.sharing.shareItem('promoter', promoter, ItemType.PROMOTER, 'place');
  }

  showMoreOptions(follow: DashboardSubscriber): void {
    void this.venues.showMoreOptions(followedBy(follow), () => this.review(follow));
  }
}
