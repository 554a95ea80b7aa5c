import { Component, afterNextRender, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { ErrorType } from 'app/api/error-type';
import type { Podcast } from 'app/api/models/discover';
import { hasSession } from 'app/api/session';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { appReopened$ } from 'app/core/device/app';
import { afterFirstContent, firstContentShown } from 'app/core/first-content';
import { injectLater } from 'app/core/inject-later';
import { loadedOnDemand } from 'app/core/loaded-on-demand';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dateAt } from 'app/core/utils/helpers/place-clock';
import { injectForTap } from 'app/core/utils/inject-for-tap';
import { cityToShow } from 'app/location/city-to-show';
import { CategoryType } from 'app/search/categories/category-type';
import { SearchBarComponent, SearchBarEvent } from 'app/search/search-bar/search-bar.component';
import { NoCardsComponent } from 'app/shared/cards/no-cards.component';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { injectRetryOnView } from 'app/shared/page/retry-on-view';
import { whenOnView } from 'app/shared/page/when-on-view';
import { SharedModule } from 'app/shared/shared.module';
import { Subject, filter, merge, switchMap, take, timer } from 'rxjs';
import type { Topic } from '../data/topic';
import { AroundMeCardComponent } from './cards/around-me-card.component';
import { CategoriesListCardComponent } from './cards/categories-list-card.component';
import { ControlCardsComponent, type ControlPanel } from './cards/control-cards.component';
import { PodcastSliderCardComponent } from './cards/podcast-slider-card.component';
import type { SearchKeyword } from './cards/popular-searches';
import { RecommendCardComponent } from './cards/recommend-card.component';
import { SearchCardListComponent } from './cards/search-card-list.component';
import { FeaturedSliderCardComponent } from './featured/featured-slider-card.component';

const beforePrompt = 1000;

const hasCode = {
  featured: loadedOnDemand(() => import('./featured/featured-slider-card.component')),
  podcasts: loadedOnDemand(() => import('./cards/podcast-slider-card.component')),
  searches: loadedOnDemand(() => import('./cards/search-card-list.component')),
  recommend: loadedOnDemand(() => import('./cards/recommend-card.component')),
};

/** The home tab: the highlights of the active city, and links to all other parts of the app. */
@TrackViewEnter('DiscoverPage')
@Component({
  selector: 'app-discover',
  imports: [
    SharedModule,
    AroundMeCardComponent,
    CategoriesListCardComponent,
    ControlCardsComponent,
    FeaturedSliderCardComponent,
    NoCardsComponent,
    PodcastSliderCardComponent,
    RecommendCardComponent,
    SearchBarComponent,
    SearchCardListComponent,
  ],
  templateUrl: './discover.page.html',
  styleUrl: './discover.page.scss',
})
export class DiscoverPage {
  private readonly store = inject(StoreService);
  private readonly analytics = inject(AnalyticsService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);

  private readonly content = injectLater(() =>
    import('./discover-content.service').then((m) => m.DiscoverContentService),
  );
  private readonly prompts = injectLater(() => import('./prompts.service').then((m) => m.PromptsService));
  private readonly searches = injectForTap(() =>
    import('./search-actions.service').then((m) => m.SearchActionsService),
  );
  private readonly links = injectForTap(() => import('./discover-links.service').then((m) => m.DiscoverLinksService));

  protected readonly hasCode = hasCode;

  protected readonly currentCity = toSignal(cityToShow(this.store));
  protected readonly featured = slot(this.store.list$('featured'));
  protected readonly topics = slot(this.store.list$('venueCategoryTopics'));
  protected readonly podcasts = slot(this.store.list$('podcasts'));

  private readonly isSignedIn = slot(this.store.key$('authenticated'));
  /** Whether no user is signed in. For guests, the page loads no posts, topics or podcasts. */
  protected readonly isGuest = computed(() => !(this.isSignedIn() ?? hasSession()));

  readonly city = slot(this.store.object$('city'));
  private readonly categories = slot(this.store.object$('categories'));
  private readonly isOffline = slot(this.store.key$('isOffline'));
  private readonly cities = slot(this.store.list$('cities'));
  private readonly isNowhere = slot(this.store.key$('geolocation-error'));
  /** The error to show instead of the page's content; null if the content can be shown. */
  readonly error = computed(() => {
    const isLost = this.isNowhere() && !this.city();
    // Content that has already loaded stays visible when offline.
    const hasContent = this.categories() || this.featured()?.items.length || this.topics()?.items.length;
    if (hasContent && !isLost) return null;
    if (this.isOffline()) return ErrorType.NETWORK;
    if (!isLost) return null;
    return this.cities() ? ErrorType.GEOLOCATION : ErrorType.NETWORK;
  });

  private readonly loaded = new Subject<void>();
  /** Today's date in the city's time zone. */
  private readonly today = () => dateAt(this.city(), Date.now());
  /** The date on which the content was loaded. */
  private loadedOn?: string;
  private readonly retryLater = injectRetryOnView(() => this.load(true));

  constructor() {
    afterNextRender(firstContentShown);
    // Load the code of the lower sections before the user scrolls to them, unless an error is shown instead of them.
    void afterFirstContent().then(() => {
      if (this.error()) return;
      if (!this.isGuest()) hasCode.podcasts();
      hasCode.searches();
      hasCode.recommend();
    });
    if (hasSession()) void this.showLastVisit();
    // Load the content again on a new day: the topics change, and some events are over. Today's date can also change
    // when the city's time zone has loaded.
    const newDay$ = merge(appReopened$, toObservable(computed(() => this.today()))).pipe(
      filter(() => this.loadedOn !== this.today()),
    );
    this.store
      .key$('authenticated')
      .pipe(
        filter(Boolean),
        take(1),
        switchMap(() => merge(this.store.object$('city'), newDay$)),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.load());

    const onView = whenOnView();
    this.loaded
      .pipe(
        switchMap(() => timer(beforePrompt).pipe(onView)),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.prompt());
  }

  protected onsearchEvent(event: SearchBarEvent): void {
    if (event === SearchBarEvent.SEARCH) void this.feedback.openModal('search', { type: CategoryType.ENTITY });
    if (event === SearchBarEvent.QRCODE) void this.navigation.navigateForward('qr-scan');
  }

  protected goToPage({ page, title }: ControlPanel): void {
    this.analytics.trackEvent('Discover Button', { button: title });
    void this.navigation.navigateForward(page);
  }

  protected searchBy(keyword: SearchKeyword): void {
    this.searches((searches) => searches.searchBy(keyword));
  }

  protected topicEventhandler(topic: Topic | null): void {
    this.links((links) => links.topicEventhandler(topic));
  }

  protected openPodcastModal(podcast: Podcast): void {
    this.links((links) => links.openPodcastModal(podcast));
  }

  protected openRecommendModal(): void {
    this.links((links) => links.openRecommendModal());
  }

  tryAgain(): void {
    void this.load();
  }

  private async showLastVisit(): Promise<void> {
    const content = await this.content().catch(() => null);
    await content?.showLastVisit();
  }

  /** Loads the content or, with `again`, only the parts that have failed. */
  private async load(again = false): Promise<void> {
    const city = this.city();
    if (!city || this.isGuest()) return;
    if (!again) this.loadedOn = this.today();
    const content = await this.content().catch(() => null);
    const isComplete = content ? await content.generateDiscoverPageContent(city, again) : false;
    // `undefined` means that another load has begun meanwhile, or that there was nothing to retry.
    if (isComplete === undefined) return;
    if (!isComplete) this.retryLater();
    // Start the timer for the prompts, such as the invitation to the mailing list. Failed retries don't restart it.
    if (isComplete || !again) this.loaded.next();
  }

  private async prompt(): Promise<void> {
    // Offline, the code that shows prompts, such as the invitation to the mailing list, may fail to load. The user then
    // sees the prompt another time.
    const prompts = await this.prompts().catch(() => null);
    await prompts?.loadGuide();
  }
}
