import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Subscriber } from 'app/api/models/subscriber';
import { appReopened$ } from 'app/core/device/app';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { followSlot } from 'app/hearts/follow-record';
import { currentOffers } from 'app/offers/availability/has-ended';
import { OffersSliderComponent } from 'app/offers/list/offers-slider.component';
import { OfferActionsService } from 'app/offers/offer-actions.service';
import { ProfileHead, nameEnd } from 'app/organisers/profile-head.component';
import { upcoming } from 'app/shared/event-dates/upcoming';
import { pictureAddress, placeholderPicture } from 'app/shared/media/media-address';
import { PageControls } from 'app/shared/page/page-controls.component';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { whenOnView } from 'app/shared/page/when-on-view';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { LoadingPageComponent } from 'app/shared/states/loading-page.component';
import { venueTheme } from 'app/shared/venue-theme';
import { EventSliderComponent } from 'app/venue/programme/event-slider.component';
import { RepeatEventSliderComponent } from 'app/venue/programme/repeat-event-slider.component';
import { Subject, filter, from, map, switchMap, take } from 'rxjs';
import { type DashboardSubscriber, followedBy } from './dashboard-subscriber';
import { FollowActionsService } from './follow-actions.service';
import { FollowBookings } from './sections/follow-bookings.component';
import { FollowClaims } from './sections/follow-claims.component';
import { FollowLinks } from './sections/follow-links.component';
import { FollowNews } from './sections/follow-news.component';
import { FollowSettings } from './sections/follow-settings.component';
import { IconRow } from './sections/icon-row.component';
import { UserSubscriptionService } from './user-subscription.service';

/** The result of loading the page's data; null if the user doesn't follow the venue or promoter. */
type Answer = DashboardSubscriber | null | ErrorType;

/** Shows everything about one venue or promoter that the user follows. */
@Component({
  selector: 'subscription-dashboard-page',
  imports: [
    SharedModule,
    ErrorTypeComponent,
    EventSliderComponent,
    FollowBookings,
    FollowClaims,
    FollowLinks,
    FollowNews,
    FollowSettings,
    IconRow,
    LoadingPageComponent,
    OffersSliderComponent,
    PageControls,
    ProfileHead,
    RepeatEventSliderComponent,
    ZelkSectionComponent,
  ],
  templateUrl: './subscription-dashboard.page.html',
  styleUrl: './subscription-dashboard.page.scss',
})
export class SubscriptionDashboardPage {
  private readonly feedback = inject(FeedbackService);
  private readonly follows = inject(UserSubscriptionService);
  private readonly navigation = inject(NavController);
  private readonly route = inject(ActivatedRoute);
  private readonly store = inject(StoreService);
  protected readonly actions = inject(FollowActionsService);
  protected readonly offers = inject(OfferActionsService);

  private readonly id = this.route.snapshot.paramMap.get('id')!;
  private readonly reads = new Subject<void>();

  /**
   * The page's data, from the store. Subscribes to the store again on each load, since unfollowing deletes the store's
   * slot, and following again creates a new one.
   */
  protected readonly follow = toSignal(this.reads.pipe(switchMap(() => this.store.object$(followSlot(this.id)))));
  protected readonly isNameInView = signal(true);
  protected readonly failure = signal<ErrorType | null>(null);
  private readonly list = slot(this.store.list$('userPlaces'));
  /**
   * Until the page's data is loaded, the user's list of followed venues and promoters provides the name and the
   * picture.
   */
  private readonly known = computed<Subscriber>(
    () => this.follow() ?? this.list()?.items.find(({ id }) => id === this.id) ?? {},
  );
  protected readonly name = computed(() => nameOf(this.known().publisher ?? this.known().entity));
  protected readonly picture = computed(() => {
    const { entity, publisher } = this.known();
    return (
      pictureAddress((publisher ?? entity)?.logo, 'logo', 400) ?? pictureAddress(entity?.images?.[0], 'entities', 400)
    );
  });
  protected readonly placeholder = placeholderPicture();
  protected readonly colourTheme = computed(() => venueTheme(this.follow()?.entity));
  protected readonly events = computed(() => upcoming(this.follow()?.events));
  protected readonly rewards = computed(() => currentOffers(this.follow()?.entity?.offers?.items));
  protected readonly canReview = computed(() => {
    const follow = this.follow()!;
    return !follow.hasReviewed && !followedBy(follow).reviewsDisabled;
  });

  protected readonly nameEnd = nameEnd;

  private wasFound = false;
  private readonly retryLater = injectRetry(() => this.reads.next());

  constructor() {
    const onView = whenOnView<Answer>();
    this.reads
      .pipe(
        switchMap(() => from(this.read()).pipe(onView)),
        takeUntilDestroyed(),
      )
      .subscribe((answer) => this.settle(answer));
    appReopened$.pipe(takeUntilDestroyed()).subscribe(() => this.reads.next());
    this.startWanted();
  }

  protected ionViewWillEnter(): void {
    this.reads.next();
  }

  protected readAgain(): void {
    this.failure.set(null);
    this.reads.next();
  }

  protected goBack(): void {
    void this.navigation.navigateBack('/subscriptions');
  }

  /** Loads the page's data. Returns null for a guest, who can't follow anything. */
  private async read(): Promise<Answer> {
    return (await firstNotNull(this.store.key$('authenticated'))) ? this.follows.getSubscription(this.id) : null;
  }

  /**
   * Handles the result of a load: shows an error, updates the badge, or leaves the page if the user doesn't follow the
   * venue or promoter. The page's template reads the data itself from the store.
   */
  private settle(answer: Answer): void {
    this.failure.set(isFailure(answer) ? answer : null);
    if (isFailure(answer)) return this.retryLater();
    if (answer) {
      this.wasFound = true;
      // The page now shows the news posts that the badge counted, so remove them from the badge.
      this.store.clearCounterItem('subscriptions', followedBy(answer).id!);
      return;
    }
    // The user has unfollowed the venue or promoter since the page opened: go back without a toast.
    if (this.wasFound) return this.goBack();
    const [message, header] = this.store.isGuest()
      ? ['SUBSCRIPTIONS.signIn', 'SUBSCRIPTIONS.signInTitle']
      : ['SUBSCRIPTIONS.notFound', 'COMMON.ooops'];
    void this.feedback.showToast(translate(message), { duration: 3000, header: translate(header) });
    void this.navigation.navigateRoot('tabs/tabs/discover', { animated: true, animationDirection: 'back' });
  }

  /** Starts the booking or the review that a link asks for by its `type` parameter. */
  private startWanted(): void {
    const tidyAddress = injectTidyAddress('type');
    const follow$ = toObservable(this.follow).pipe(
      filter((follow) => !!follow),
      take(1),
    );
    this.route.queryParams
      .pipe(
        filter(({ type }) => !!type),
        switchMap(({ type }) => follow$.pipe(map((follow) => ({ type: type as string, follow })))),
        whenOnView(),
        takeUntilDestroyed(),
      )
      .subscribe(({ type, follow }) => {
        tidyAddress({ type });
        if (type === 'booking') this.actions.book(follow, { type });
        if (type === 'review') void this.actions.review(follow);
      });
  }
}
