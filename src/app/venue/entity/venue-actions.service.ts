import { Injectable, inject } from '@angular/core';
import type { Params } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { ItemType } from 'app/api/enums/app-enums';
import type { Entity } from 'app/api/models/entity';
import { BookingDispatchService } from 'app/bookings/ways/booking-dispatch.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type VenueOrPromoter, isPromoter } from 'app/core/utils/helpers/venue-or-promoter';
import { SaveToListService } from 'app/lists/picker/save-to-list.service';
import { DirectionsService } from 'app/location/directions/directions.service';
import { TaxiService } from 'app/location/directions/taxi.service';
import { venueTheme } from 'app/shared/venue-theme';
import { ReviewService } from '../reviews/review.service';

/** The actions behind the buttons of a venue's page. */
@Injectable({ providedIn: 'root' })
export class VenueActionsService {
  private readonly bookings = inject(BookingDispatchService);
  private readonly directions = inject(DirectionsService);
  private readonly navigation = inject(NavController);
  private readonly reviews = inject(ReviewService);
  private readonly savingToList = inject(SaveToListService);
  private readonly store = inject(StoreService);
  private readonly taxis = inject(TaxiService);
  private readonly feedback = inject(FeedbackService);

  /**
   * Opens the venue's booking form or website, an e-mail draft or a phone call. The venue must be completely loaded, so
   * that a form can open at once.
   */
  dispatchVenueBooking(venue: Entity, params?: Params): Promise<void> {
    return this.bookings.bookVenue(venue, params, true);
  }

  openWishList(entity: Entity): void {
    void this.savingToList.save(entity);
  }

  openRideModal(venue: Entity): void {
    this.taxis.openModal(venue, venueTheme(venue));
  }

  openDirectionsModal(venue: Entity): void {
    this.directions.openDirectionsModal(venue, venueTheme(venue));
  }

  openContactModal(parent: Entity): void {
    const properties = { parent, role: 'BUSINESS', colourScheme: venueTheme(parent) };
    void this.feedback.openModal('contact-modal', properties, 'auto-height ios-slide-modal');
  }

  goToEvents({ id, events }: Entity): void {
    this.store.setList('entityEvents', events ?? null);
    void this.feedback.openModal('event-list', { entityId: id });
  }

  goToRepeatEvents({ id, repeatEvents }: Entity): void {
    this.store.setList('entityRepeatEvents', repeatEvents ?? null);
    void this.feedback.openModal('repeat-events-list', { entityId: id });
  }

  openZelkVerifiedReview({ zelkReview }: Entity): void {
    void this.feedback.openModal('zelk-verified-review-modal', { review: zelkReview }, 'large-overlay-modal');
  }

  goToReviews(venue: Entity): void {
    this.store.setObject('currentEntity', venue);
    void this.navigation.navigateForward(['reviews', venue.id, 'ENTITY']);
  }

  /** Opens the review form. After saving a review, the user sees the list of all reviews. */
  async addReview(venue: Entity): Promise<void> {
    if (await this.reviews.write(venue)) this.goToReviews(venue);
  }

  /** Opens a menu with more actions for a venue or a promoter. Calls `review` if the user chooses to write a review. */
  async showMoreOptions(parent: VenueOrPromoter, review: () => unknown): Promise<void> {
    const properties = { parent, type: isPromoter(parent) ? ItemType.PUBLISHER : ItemType.ENTITY };
    const look = 'options-overlay-modal auto-height';
    const answer = await this.feedback.openModal('options-modal', properties, look);
    if (answer === 'OPEN_USER_LIST_MODAL') this.openWishList(parent as Entity);
    if (answer === 'ADD_REVIEW') review();
  }

  openSafetyModal(entity: Entity): void {
    void this.feedback.openModal('zelk-customer-safety-modal', { entity });
  }
}
