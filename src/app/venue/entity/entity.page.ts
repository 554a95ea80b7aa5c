import { Component, computed, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Params } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import type { ErrorType } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import { takesBookings } from 'app/bookings/ways/booking-way';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { injectDarkHeader } from 'app/core/utils/dark-header';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { Heart } from 'app/hearts/heart';
import { DayPlanService, type PlannedPlace } from 'app/lists/day-plan/day-plan.service';
import { OfferActionsService } from 'app/offers/offer-actions.service';
import { HeaderScrollShowDirective } from 'app/shared/directives/header-scroll-show.directive';
import { goBack } from 'app/shared/page/go-back';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { whenOnView } from 'app/shared/page/when-on-view';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { LoadingPageComponent } from 'app/shared/states/loading-page.component';
import { recordOf } from 'app/shared/states/record-of';
import { venueTheme } from 'app/shared/venue-theme';
import { type Observable, distinctUntilChanged, filter, firstValueFrom, switchMap } from 'rxjs';
import { EntityService } from '../entity.service';
import { MenuService } from '../menus/menu.service';
import { ReviewService } from '../reviews/review.service';
import { withReview } from '../reviews/with-review';
import { ToolbarColorDirective } from './toolbar-color.directive';
import { VenueActionsService } from './venue-actions.service';
import { VenueContent } from './venue-content.component';
import { VenueControls } from './venue-controls.component';
import { VenueIdentity } from './venue-identity.component';
import { VenuePictures } from './venue-pictures.component';

/** The page of a venue. First, it shows the data that the previous page had loaded, then the complete record. */
@TrackViewEnter('EntityPage')
@Component({
  selector: 'entity',
  imports: [
    SharedModule,
    ErrorTypeComponent,
    HeaderScrollShowDirective,
    LoadingPageComponent,
    ToolbarColorDirective,
    VenueContent,
    VenueControls,
    VenueIdentity,
    VenuePictures,
  ],
  providers: [Heart],
  templateUrl: './entity.page.html',
  styleUrls: ['../../shared/page/picture-page.scss', './entity.page.scss'],
})
export class EntityPage {
  private readonly actions = inject(VenueActionsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly dayPlan = inject(DayPlanService);
  protected readonly heart = inject(Heart);
  private readonly menus = inject(MenuService);
  private readonly navigation = inject(NavController);
  private readonly offers = inject(OfferActionsService);
  private readonly route = inject(ActivatedRoute);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly venues = inject(EntityService);
  private readonly reviews = inject(ReviewService);
  private readonly tidyAddress = injectTidyAddress('type', 'guests', 'date', 'time', 'searched', 'offerId', 'id');

  private readonly header = viewChild.required(HeaderScrollShowDirective);

  private readonly id = this.route.snapshot.paramMap.get('id')!;

  /** The data from the previous page, then the complete record. */
  protected readonly record = recordOf((isAgain) => this.load(isAgain), { leave: () => this.leave() });
  protected readonly entityObject = this.record.shown;
  protected readonly loaded = this.record.isRead;
  protected readonly planningDay = slot(this.store.key$('planning-day-active'));
  private planned = false;

  protected readonly colourTheme = computed(() => venueTheme(this.entityObject()));
  protected readonly canBook = computed(() => {
    const venue = this.entityObject();
    return this.loaded() && !!venue && takesBookings(venue);
  });

  constructor() {
    const known = this.store.getObject('currentEntity');
    if (known?.id === this.id) this.entityObject.set(known);
    void this.record.read();
    this.followReviews();
    // The status bar's text must be readable on the background: the pictures or, once the header is visible, the
    // venue's colour.
    injectDarkHeader(() =>
      this.header().shown()
        ? this.colourTheme()?.contrast === 'white'
        : !!this.entityObject() || !this.record.failure(),
    );
    toObservable(this.loaded)
      .pipe(
        filter((isLoaded) => isLoaded && !!this.entityObject()),
        whenOnView(),
        switchMap(() => this.begin(this.entityObject()!)),
        // When the user comes back to this page, don't repeat the action that the page's URL asks for, such as opening
        // the menu.
        distinctUntilChanged((before, query) => JSON.stringify(before) === JSON.stringify(query)),
        takeUntilDestroyed(),
      )
      .subscribe((query) => this.startAction(this.entityObject()!, query));
  }

  /** Adds the user's new review to the page as soon as it is saved. */
  private followReviews(): void {
    this.reviews.written$
      .pipe(
        filter(({ entityId }) => entityId === this.id),
        takeUntilDestroyed(),
      )
      .subscribe((review) => this.entityObject.update((venue) => venue && withReview(venue, review)));
  }

  protected ionViewWillEnter(): void {
    this.heart.readAgain();
  }

  protected ionViewDidEnter(): void {
    this.analytics.trackTiming('Venue Page', 'page');
  }

  protected onMakebooking(venue: Entity): void {
    void this.actions.dispatchVenueBooking(venue);
  }

  protected addToDayPlanList(venue: Entity): void {
    if (this.planned) return; // ignore the second tap of a double tap: the page is already closing
    this.planned = true;
    this.dayPlan.addToDayPlanTempList(venue as PlannedPlace);
    void goBack(this.navigation);
  }

  private async load(isAgain: boolean): Promise<Entity | null | ErrorType> {
    // Wait for the sign-in state: requests are signed differently if no user is signed in.
    await firstNotNull(this.store.key$('authenticated'));
    return firstValueFrom(this.venues.getEntityWithContent(this.id, isAgain));
  }

  private begin(venue: Entity): Observable<Params> {
    this.heart.read(venue);
    void this.feedback.hideLoading();
    return this.route.queryParams;
  }

  private leave(): void {
    void this.feedback.showToast(translate('ENTITY.venueNotFound'), { duration: 2000 });
    void goBack(this.navigation);
  }

  /** Starts the action that the link to this page asks for. */
  private startAction(venue: Entity, query: Params): void {
    switch (query['type']) {
      case 'offer':
      case 'promo': {
        const offerId = (query['offerId'] || query['id']) as string | undefined;
        this.tidyAddress(query);
        if (offerId) void this.offers.openOfferById(offerId, venue);
        break;
      }
      case 'booking':
        // Remove the parameter that starts a booking from the page's URL. Otherwise, the booking would start again when
        // the user comes back to this page.
        this.tidyAddress(query);
        void this.actions.dispatchVenueBooking(venue, query);
        break;
      case 'list':
        this.tidyAddress(query);
        this.actions.openWishList(venue);
        break;
      case 'safety':
        this.actions.openSafetyModal(venue);
        break;
      case 'review':
        this.tidyAddress(query);
        void this.actions.addReview(venue);
        break;
      case 'menu':
        void this.menus.goToMenu(venue, undefined, true);
        break;
      case 'subscribe':
        this.tidyAddress(query);
        void this.heart.offer(venue);
    }
  }
}
