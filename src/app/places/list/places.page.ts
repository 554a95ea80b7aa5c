import {
  CdkFixedSizeVirtualScroll,
  CdkVirtualForOf,
  CdkVirtualScrollViewport,
  CdkVirtualScrollableElement,
} from '@angular/cdk/scrolling';
import { Component, afterRenderEffect, computed, effect, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { ErrorType } from 'app/api/error-type';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { firstContentShown } from 'app/core/first-content';
import { injectLater } from 'app/core/inject-later';
import { isNotNull } from 'app/core/is-not-null';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { cityToShow } from 'app/location/city-to-show';
import { type ActiveCity, isAroundMe, isWebPlace } from 'app/location/city.model';
import { CategoriesBarComponent } from 'app/search/categories-bar/categories-bar.component';
import { CategoryType } from 'app/search/categories/category-type';
import type { ListedPlace } from 'app/search/places/listed-place';
import type { PlaceSearch, PlaceSearchInputs } from 'app/search/places/place-search.model';
import { SearchBarComponent, SearchBarEvent } from 'app/search/search-bar/search-bar.component';
import type { SearchFilterValues } from 'app/search/search-filter-modal/search-filter-values';
import { TrackByService } from 'app/shared/lists/track-by.service';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { whenOnView } from 'app/shared/page/when-on-view';
import { isMotionReduced } from 'app/shared/reduced-motion';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { filter, fromEvent, map, startWith, take } from 'rxjs';
import { applyFilters, chooseCategory, filtersInForce, isFiltered, isSet, removeFilter } from '../chosen-filters';
import { MapBoxComponent } from '../map/map-box.component';
import { MapService } from '../map/map.service';
import type { PlaceCardEvent } from '../place-card/place-card-event';
import { PlaceCardComponent } from '../place-card/place-card.component';
import { cardHeight } from './card-height';
import { PlaceList } from './place-list';
import { PlacesGuide } from './places-guide.service';
import { type PlacesTabParams, placesTabParams, pointOf } from './places-tab-params';

const removable: { name: keyof PlaceSearchInputs; label: string }[] = [
  { name: 'categories', label: 'Remove category filter' },
  { name: 'subCategories', label: 'Remove sub category filter' },
  { name: 'price', label: 'Remove price filter' },
  { name: 'cuisine', label: 'Remove cuisine filter' },
  { name: 'dietryOption', label: 'Remove dietry option filter' },
  { name: 'openNow', label: "Remove 'Open Now' filter" },
  { name: 'dayFilter', label: "Remove 'Open Late' filter" },
  { name: 'vibeFilter', label: 'Remove vibe filter' },
];

/** The venues of the active city as a long list of cards. */
@TrackViewEnter('PlacesPage')
@Component({
  selector: 'places',
  imports: [
    SharedModule,
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    CdkVirtualScrollableElement,
    CategoriesBarComponent,
    ErrorTypeComponent,
    MapBoxComponent,
    PlaceCardComponent,
    SearchBarComponent,
  ],
  providers: [PlaceList],
  templateUrl: './places.page.html',
  styleUrl: './places.page.scss',
})
export class PlacesPage {
  protected readonly list = inject(PlaceList);
  protected readonly trackBy = inject(TrackByService);
  private readonly analytics = inject(AnalyticsService);
  private readonly guide = inject(PlacesGuide);
  private readonly map = inject(MapService);
  private readonly navigation = inject(NavController);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);

  private readonly links = injectLater(() => import('./place-links.service').then((m) => m.PlaceLinksService));

  private readonly viewport = viewChild(CdkVirtualScrollViewport);
  /** The first cards fill the screen; those beyond it are drawn when the user sees these. */
  protected readonly isPainted = signal(false);

  protected readonly cardHeight = toSignal(
    fromEvent(window, 'resize').pipe(
      startWith(null),
      map(() => cardHeight(innerWidth, innerHeight)),
    ),
    { requireSync: true },
  );

  private readonly storedCategories = slot(this.store.object$('categories'));
  /** While the city isn't known, the store has those of all cities. */
  protected readonly categories = computed(() => {
    const [ofCity, ofLastVisit] = [this.storedCategories(), this.list.lastVisit()?.categories];
    return this.list.city() ? (ofCity ?? ofLastVisit) : (ofLastVisit ?? ofCity);
  });
  protected readonly planDayActive = slot(this.store.key$('planning-day-active'));
  private readonly isOffline = slot(this.store.key$('isOffline'));
  private readonly isNowhere = slot(this.store.key$('geolocation-error'));
  private readonly cities = slot(this.store.list$('cities'));
  protected readonly showMap = toSignal(this.map.mapState$);

  protected readonly city = toSignal(cityToShow(this.store));
  protected readonly filters = computed(() => this.list.search().filters);
  protected readonly error = computed(() => {
    // What the user sees is still true without a connection.
    if (this.list.page() || this.list.places().length) return null;
    if (this.isOffline()) return ErrorType.NETWORK;
    if (!this.isNowhere() || this.list.city()) return this.list.failure();
    return this.cities() ? ErrorType.GEOLOCATION : ErrorType.ERROR;
  });
  protected readonly removals = computed(() => removable.filter(({ name }) => isSet(this.filters()[name])));
  protected readonly isFiltered = computed(() => isFiltered(this.filters()));
  protected readonly showMapBtn = computed(
    () => !this.showMap() && !this.planDayActive() && !!this.list.city() && !isWebPlace(this.list.city()),
  );
  protected readonly scrolled = signal(false);

  constructor() {
    afterRenderEffect(() => {
      if (this.list.places().length || this.list.page() || this.error()) firstContentShown();
    });
    effect((onCleanup) => {
      if (!this.viewport()) return;
      const frame = requestAnimationFrame(() => setTimeout(() => this.isPainted.set(true)));
      onCleanup(() => {
        cancelAnimationFrame(frame);
        this.isPainted.set(false);
      });
    });
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((query) => {
      const params = placesTabParams(query);
      if (this.list.open(params)) this.backtotop();
      if (params.openMap) this.toggleMap();
      this.tidyAddress(params);
    });
    this.store
      .list$('places')
      .pipe(filter(isNotNull), take(1), whenOnView(), takeUntilDestroyed())
      .subscribe(() => void this.guide.showOnce());
  }

  protected ionViewDidEnter(): void {
    this.analytics.trackTiming('Places Page', 'page');
  }

  protected onsearchEvent(event: SearchBarEvent): void {
    if (event === SearchBarEvent.FILTER) void this.openFilters();
    if (event === SearchBarEvent.SEARCH) void this.feedback.openModal('search', { type: CategoryType.ENTITY });
  }

  protected categorySelected(title: string | null): void {
    this.list.change((search) => chooseCategory(search, title));
  }

  protected removeFilter(name: keyof PlaceSearchInputs): void {
    this.list.change((search) => removeFilter(search, name));
  }

  protected async followLink(link: PlaceCardEvent, place: ListedPlace): Promise<void> {
    (await this.links()).onPlaceCardEvent(link, place);
  }

  protected goToPage(place: ListedPlace): void {
    this.store.setObject('currentEntity', place);
    void this.navigation.navigateForward(['place', place.id]);
    this.analytics.trackEvent('Venue Viewed', { label: 'from-card' });
  }

  protected reach(row: number): void {
    this.scrolled.set(row > 0);
    this.list.reach(row);
  }

  protected backtotop(): void {
    this.viewport()?.scrollToIndex(0, isMotionReduced() ? 'auto' : 'smooth');
  }

  protected toggleMap(): void {
    this.map.toggleMap();
  }

  /** The list takes over the filters that were chosen on the map, and with them where the user looked. */
  protected onMapClosed(search: PlaceSearch): void {
    // Who has only looked around finds the list as it was.
    if (search.filters === this.filters()) return;
    this.list.change(() => (isFiltered(search.filters) ? search : { ...search, around: null }));
  }

  protected async openCitySearch(): Promise<void> {
    const city = await this.feedback.openModal<ActiveCity>('locations-list', { hideLocation: true });
    if (city) this.store.setKey('geolocation-error', false);
  }

  protected onErrorEvent(): void {
    // Without a city there is nothing to load yet.
    if (this.list.city()) this.list.tryAgain();
    else void this.openCitySearch();
  }

  private async openFilters(): Promise<void> {
    const isLocationSearch = isAroundMe(this.list.city());
    const inForce = filtersInForce(this.list.search(), isLocationSearch);
    const values = await this.feedback.openModal<SearchFilterValues>(
      'search-filter-modal',
      inForce,
      'large-overlay-modal',
    );
    if (values) this.list.change((search) => applyFilters(search, values, isLocationSearch));
  }

  /** What was meant for one visit doesn't come again with the next return to the tab. */
  private tidyAddress(params: PlacesTabParams): void {
    const isPoint = !!pointOf(params);
    if (!params.openMap && !params.preloadVenues && !isPoint) return;
    const point = isPoint && { midpointsearch: null, lat: null, lon: null, skipReload: true };
    void this.router.navigate([], {
      relativeTo: this.route,
      queryParams: { openMap: null, preloadVenues: null, ...point },
      queryParamsHandling: 'merge',
      replaceUrl: true,
    });
  }
}
