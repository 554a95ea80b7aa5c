/*
 * Counts a tap on a card's quick link and carries it out. onPlaceCardEvent sends the analytics
 * event first and then looks up the action for the tap in a table. An action either opens a modal
 * through FeedbackService or hands the venue to the service in charge, such as directions or
 * sharing. Both tables are records over PlaceCardEvent, so a new event doesn't compile until it
 * has a label and an action.
 */
import { Injectable, inject } from '@angular/core';
import { BookingDispatchService } from 'app/bookings/ways/booking-dispatch.service';
import { bookingWay } from 'app/bookings/ways/booking-way';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { DayPlanService, type PlannedPlace } from 'app/lists/day-plan/day-plan.service';
import { SaveToListService } from 'app/lists/picker/save-to-list.service';
import { DirectionsService } from 'app/location/directions/directions.service';
import type { ListedPlace } from 'app/search/places/listed-place';
import { MenuService } from 'app/venue/menus/menu.service';
import { VenueSharingService } from 'app/venue/venue-sharing.service';
import { environment } from 'environments/environment';
import type { PlaceCardEvent } from '../place-card/place-card-event';

const sheet = 'auto-height ios-slide-modal';

/**
 * The link names that analytics receives. LIST and DAY_PLAN share one name, so their taps are
 * counted together.
 */
const linkNames: Record<PlaceCardEvent, string> = {
  BOOKING: 'Book',
  CONTACT: 'Contact',
  DIRECTIONS: 'Directions',
  FEATURES: 'Features',
  MENU: 'Menu',
  LIST: 'Wishlist',
  SAFETY: 'Safety',
  SHARE: 'Share',
  DAY_PLAN: 'Wishlist',
  HOURS: 'Open Hours',
};

/** Handles taps on the quick links of the cards in the places tab. */
@Injectable({ providedIn: 'root' })
export class PlaceLinksService {
  private readonly analytics = inject(AnalyticsService);
  private readonly bookings = inject(BookingDispatchService);
  private readonly directions = inject(DirectionsService);
  private readonly dayPlan = inject(DayPlanService);
  private readonly menus = inject(MenuService);
  private readonly sharing = inject(VenueSharingService);
  private readonly savingToList = inject(SaveToListService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);

  onPlaceCardEvent(event: PlaceCardEvent, place: ListedPlace): void {
    // A booking through a partner isn't counted as a quick link. The same event for any other
    // booking way is.
    const isPartner = event === 'BOOKING' && bookingWay(place) === 'partner';
    if (!isPartner) this.analytics.trackEvent('Quick Links', { type: 'Venue', link: linkNames[event] });
    // Nobody waits for the action: the method returns at once, and a promise that the action
    // returns is dropped, along with its result.
    void this.actions[event](place);
  }

  /**
   * The functions read the services when a tap comes, not when the table is built.
   */
  private readonly actions: Record<PlaceCardEvent, (place: ListedPlace) => unknown> = {
    BOOKING: (place) => this.bookings.dispatch(place),
    // Not every listed place has a role field, hence the `in` check. An empty role counts as none
    // and gives 'BUSINESS'.
    CONTACT: (place) =>
      this.feedback.openModal(
        'contact-modal',
        { parent: place, role: 'role' in place && place.role ? 'PROMOTER' : 'BUSINESS' },
        sheet,
      ),
    DIRECTIONS: (place) => this.directions.openDirectionsModal(place),
    FEATURES: (place) => this.goToEntityFeatures(place),
    MENU: (place) => this.menus.goToMenu(place),
    LIST: (place) => this.savingToList.save(place),
    SAFETY: (place) => this.feedback.openModal('zelk-customer-safety-modal', { entity: place }),
    SHARE: (place) => this.sharing.share(place),
    // The cast changes nothing at run time: the day plan gets the same object as the card.
    DAY_PLAN: (place) => this.dayPlan.addToDayPlanTempList(place as PlannedPlace),
    HOURS: (place) => this.openHours(place),
  };

  /**
   * Can also be called directly; then no quick link is counted.
   */
  openHours(place: ListedPlace): Promise<unknown> {
    return this.feedback.openModal('open-hours-modal', { entity: place }, sheet);
  }

  private goToEntityFeatures({ entityFeatures }: ListedPlace): unknown {
    // Stored before the modal opens. A venue without features writes null, so those of the venue
    // tapped before don't stay in the store.
    this.store.setObject('entityFeatures', entityFeatures ?? null);
    return this.feedback.openModal('list-modal', {
      list: entityFeatures,
      contentField: 'description',
      title: translate('ENTITY.featuresTitle'),
      imagePrefix: `${environment.aws.s3Url}entities/800/`,
    });
  }
}
