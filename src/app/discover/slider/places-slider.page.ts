import { Component, ElementRef, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { pageStorage } from 'app/core/device/page-storage';
import { isRendered } from 'app/core/is-rendered';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { injectDarkHeader } from 'app/core/utils/dark-header';
import { injectForTap } from 'app/core/utils/inject-for-tap';
import { placesTabParams } from 'app/places/list/places-tab-params';
import type { ListedPlace } from 'app/search/places/listed-place';
import { NoCardsComponent, type WayOut } from 'app/shared/cards/no-cards.component';
import { Carousel, CarouselSlide } from 'app/shared/carousel/carousel.component';
import { injectOpenVenue } from 'app/shared/page/open-venue';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { SleekLoaderComponent } from 'app/shared/states/sleek-loader.component';
import { Mousewheel } from 'swiper/modules';
import type { SwiperOptions } from 'swiper/types';
import { ZelkPlaceSliderCardComponent } from './place-card/place-slider-card.component';
import type { SliderCardEvent } from './place-card/slider-card-event';
import { SliderList } from './slider-list';
import { SliderTitlesComponent } from './slider-titles.component';

/** The trending tab, which shows one venue at a time, as large as the screen. */
@TrackViewEnter('PlacesSliderPage')
@Component({
  selector: 'places-slider',
  imports: [
    SharedModule,
    Carousel,
    CarouselSlide,
    NoCardsComponent,
    SleekLoaderComponent,
    SliderTitlesComponent,
    ZelkPlaceSliderCardComponent,
  ],
  providers: [SliderList],
  templateUrl: './places-slider.page.html',
  styleUrl: './places-slider.page.scss',
  host: { '(document:keydown.arrowdown)': 'moveBy(1, $event)', '(document:keydown.arrowup)': 'moveBy(-1, $event)' },
})
export class PlacesSliderPage {
  protected readonly list = inject(SliderList);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly analytics = inject(AnalyticsService);
  private readonly openVenue = injectOpenVenue();
  private readonly route = inject(ActivatedRoute);
  private readonly store = inject(StoreService);
  private readonly tidyAddress = injectTidyAddress('preloadVenues');

  private readonly links = injectForTap(() => import('./slider-links.service').then((m) => m.SliderLinksService));

  protected readonly options: SwiperOptions = {
    modules: [Mousewheel],
    mousewheel: true,
    direction: 'vertical',
    longSwipesRatio: 0.2, // a swipe over a fifth of the screen is enough, instead of half
    autoplay: { delay: 15_000 },
  };

  protected readonly waysOut = computed((): WayOut[] =>
    this.list.isTrending() ? [] : [{ label: translate('FILTER.clearFilters'), take: () => this.list.resetFilters() }],
  );

  constructor() {
    injectDarkHeader(() => !!this.list.items().length);
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((query) => {
      const params = placesTabParams(query);
      // Ignore filters for opening hours and cuisine in the page's URL: the row of titles can neither show nor remove
      // them.
      this.list.handleQueryParams({ ...params, openNow: undefined, cuisine: undefined });
      this.tidyAddress(params);
    });
  }

  protected ionViewDidEnter(): void {
    this.analytics.trackTiming('Places Page', 'page');
    pageStorage.setItem('lastShownTrending', new Date().toISOString());
  }

  /** Whether the venue is visible or next to the visible one. Only these venues load their pictures and videos. */
  protected isNear(index: number): boolean {
    return Math.abs(index - Math.max(this.list.firstRow(), 1)) <= 1;
  }

  /** Moves to another venue with the arrow keys. Ignores keys that are meant for a modal or another page. */
  protected moveBy(venues: number, { target }: Event): void {
    const isForPage = target instanceof Node && (target.contains(this.element) || this.element.contains(target));
    const venue = this.list.firstRow() + venues;
    if (isForPage && isRendered(this.element) && this.list.items()[venue]) this.list.reach(venue);
  }

  protected onPlaceCardEvent(link: SliderCardEvent, place: ListedPlace): void {
    this.links((links) => links.follow(link, place));
  }

  protected goToPlace(place: ListedPlace): void {
    void this.openVenue(place);
    this.analytics.trackEvent('Venue Viewed', { label: 'from-card' });
  }
}
