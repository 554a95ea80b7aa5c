import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { ItemType, RecordStatus } from 'app/api/enums/app-enums';
import type { Publisher } from 'app/api/models/publisher';
import { isNotNull } from 'app/core/is-not-null';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ShareService } from 'app/core/utils/share.service';
import { Heart } from 'app/hearts/heart';
import { HeartButton } from 'app/hearts/heart-button.component';
import { upcoming } from 'app/shared/event-dates/upcoming';
import { pictureAddress, placeholderPicture } from 'app/shared/media/media-address';
import { PageControls } from 'app/shared/page/page-controls.component';
import { ReadMoreComponent } from 'app/shared/page/read-more.component';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { whenOnView } from 'app/shared/page/when-on-view';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { LoadingPageComponent } from 'app/shared/states/loading-page.component';
import { recordOf } from 'app/shared/states/record-of';
import { EventSliderComponent } from 'app/venue/programme/event-slider.component';
import { RepeatEventSliderComponent } from 'app/venue/programme/repeat-event-slider.component';
import { LatestReviews } from 'app/venue/reviews/latest-reviews.component';
import { ReviewService } from 'app/venue/reviews/review.service';
import { withReview } from 'app/venue/reviews/with-review';
import { filter, switchMap, take } from 'rxjs';
import { ProfileHead, nameEnd } from '../profile-head.component';
import { PromoterService } from './promoter.service';

/** The page of a promoter, with their description, events and reviews. */
@TrackViewEnter('PromoterProfilePage')
@Component({
  selector: 'promoter-profile',
  imports: [
    SharedModule,
    EmptyStateComponent,
    ErrorTypeComponent,
    EventSliderComponent,
    HeartButton,
    LatestReviews,
    LoadingPageComponent,
    PageControls,
    ProfileHead,
    ReadMoreComponent,
    RepeatEventSliderComponent,
    ZelkSectionComponent,
  ],
  providers: [Heart],
  templateUrl: './promoter-profile.page.html',
  styleUrls: ['../profile-title.scss', './promoter-profile.page.scss'],
})
export class PromoterProfilePage {
  private readonly feedback = inject(FeedbackService);
  private readonly heart = inject(Heart);
  private readonly navigation = inject(NavController);
  private readonly promoters = inject(PromoterService);
  private readonly reviews = inject(ReviewService);
  private readonly route = inject(ActivatedRoute);
  private readonly sharing = inject(ShareService);
  private readonly store = inject(StoreService);

  private readonly id = this.route.snapshot.paramMap.get('id')!;

  /** The promoter: at first the data that the previous page has loaded, then the whole record. */
  protected readonly record = recordOf((isAgain) => this.promoters.fetchPromoter(this.id, isAgain));
  protected readonly promoter = this.record.shown;

  protected readonly deleted = computed(() => this.promoter()?.status === RecordStatus.DELETED);
  protected readonly image = computed(() => pictureAddress(this.promoter()?.logo, 'logo', 400));
  protected readonly events = computed(() => (this.deleted() ? [] : upcoming(this.promoter()?.events?.items)));
  protected readonly repeatEvents = computed(() =>
    this.deleted() ? [] : (this.promoter()?.repeatEvents?.items ?? []),
  );

  protected readonly isNameInView = signal(true);
  protected readonly nameEnd = nameEnd;
  protected readonly placeholder = placeholderPicture();

  constructor() {
    const known = this.store.getObject('currentPromoter');
    if (known?.id === this.id) this.promoter.set(known);
    void this.record.read();
    toObservable(this.promoter)
      .pipe(filter(isNotNull), take(1))
      .subscribe((promoter) => !this.deleted() && this.heart.read(promoter));
    this.followReviews();
    this.startWanted();
  }

  protected ionViewWillEnter(): void {
    this.heart.readAgain();
  }

  protected share(promoter: Publisher): void {
    const name = promoter.businessName;
    if (!name) return;
    const message = `Check out ${name}'s events on Zelk!`;
    void this.sharing.shareAs(
      translate('SHARE.title', { value: name }),
      message,
      'promoter',
      promoter,
      ItemType.PROMOTER,
    );
  }

  protected showMoreOptions(parent: Publisher): void {
    const properties = { parent, type: ItemType.PUBLISHER };
    void this.feedback.openModal('options-modal', properties, 'options-overlay-modal auto-height');
  }

  protected goToEvents({ id, events }: Publisher): void {
    this.store.setList('promoterEvents', events ?? null);
    void this.feedback.openModal('event-list', { promoterId: id });
  }

  protected goToRepeatEvents({ id, repeatEvents }: Publisher): void {
    this.store.setList('promoterRepeatEvents', repeatEvents ?? null);
    void this.feedback.openModal('repeat-events-list', { promoterId: id });
  }

  protected goToReviews(): void {
    void this.navigation.navigateForward(['reviews', this.id, ItemType.PUBLISHER]);
  }

  /** Adds the user's new review to the page once it is saved. */
  private followReviews(): void {
    this.reviews.written$
      .pipe(
        filter(({ publisherId, entityId }) => publisherId === this.id && entityId === 'na'),
        takeUntilDestroyed(),
      )
      .subscribe((review) => this.promoter.update((promoter) => promoter && withReview(promoter, review)));
  }

  /** Does what the link to this page asks for: offers to follow the promoter, or opens the form for a review. */
  private startWanted(): void {
    const tidyAddress = injectTidyAddress('type');
    toObservable(this.record.isRead)
      .pipe(
        filter(Boolean),
        switchMap(() => this.route.queryParams),
        filter(({ type }) => !!type),
        whenOnView(),
        takeUntilDestroyed(),
      )
      .subscribe(({ type }) => {
        tidyAddress({ type });
        const promoter = this.promoter();
        if (!promoter || this.deleted()) return;
        if (type === 'subscribe') void this.heart.offer(promoter);
        if (type === 'review') void this.review(promoter);
      });
  }

  private async review(promoter: Publisher): Promise<void> {
    if (await this.reviews.write(promoter)) this.goToReviews();
  }
}
