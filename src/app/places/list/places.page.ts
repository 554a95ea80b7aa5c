import { ChangeDetectorRef, Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { withTimeout } from 'app/api/reach';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { injectForTap } from 'app/core/utils/inject-for-tap';
import { cityToShow } from 'app/location/city-to-show';
import { isAroundMe, isWebPlace } from 'app/location/city.model';
import { CategoriesBarComponent } from 'app/search/categories-bar/categories-bar.component';
import { CategoryType } from 'app/search/categories/category-type';
import type { ListedPlace } from 'app/search/places/listed-place';
import { type PlaceSearch, isMidpoint } from 'app/search/places/place-search.model';
import { SearchBarComponent, SearchBarEvent } from 'app/search/search-bar/search-bar.component';
import { CardListComponent } from 'app/shared/cards/card-list.component';
import { CardDirective } from 'app/shared/cards/card.directive';
import { showGuideOnce } from 'app/shared/cards/guide';
import type { WayOut } from 'app/shared/cards/no-cards.component';
import { injectOpenVenue } from 'app/shared/page/open-venue';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { distinctUntilChanged, skip } from 'rxjs';
import { applyFilters, chooseCategory, filtersInForce, isFiltered, isSet, removeFilter } from '../chosen-filters';
import { MapBoxComponent } from '../map/map-box.component';
import { MapService } from '../map/map.service';
import type { PlaceCardEvent } from '../place-card/place-card-event';
import { PlaceCardComponent } from '../place-card/place-card.component';
import { PlaceList } from './place-list';
import { placesGuide } from './places-guide';
import { placesTabParams } from './places-tab-params';

const removable = [
  'categories',
  'subCategories',
  'price',
  'cuisine',
  'dietryOption',
  'openNow',
  'dayFilter',
  'vibeFilter',
] as const;

/** How long to wait for the map's code, in milliseconds. */
const longestWaitForMapCode = 10_000;

/** The venues of the active city as a long list of cards. */
@TrackViewEnter('PlacesPage')
@Component({
  selector: 'places',
  imports: [
    SharedModule,
    CardDirective,
    CardListComponent,
    CategoriesBarComponent,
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
  protected readonly map = inject(MapService);
  private readonly analytics = inject(AnalyticsService);
  private readonly openVenue = injectOpenVenue();
  private readonly route = inject(ActivatedRoute);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);

  private readonly links = injectForTap(() => import('./place-links.service').then((m) => m.PlaceLinksService));

  private readonly storedCategories = slot(this.store.object$('categories'));
  /** Until the city is known, the store contains the categories of all cities: prefer those saved at the last visit. */
  protected readonly categories = computed(() => {
    const [ofCity, ofLastVisit] = [this.storedCategories(), this.list.lastVisit()?.categories];
    return this.list.city() ? (ofCity ?? ofLastVisit) : (ofLastVisit ?? ofCity);
  });
  protected readonly planDayActive = slot(this.store.key$('planning-day-active'));
  protected readonly showMap = toSignal(this.map.mapState$);
  /**
   * Whether the map's code is downloaded. Only then may the map open, because `@defer` never retries a failed download.
   */
  private readonly hasMapCode = signal(false);
  protected readonly isMapOpen = computed(() => !!this.showMap() && this.hasMapCode());

  protected readonly city = toSignal(cityToShow(this.store));
  protected readonly filters = computed(() => this.list.search().filters);
  /**
   * The search radius in kilometres. Null for a search around a point on the map, whose radius is too large to matter.
   */
  protected readonly distance = computed(() => {
    const { filters, around } = this.list.search();
    if (around) return isMidpoint(around) ? around.km : null;
    return filters.km;
  });
  protected readonly waysOut = computed((): WayOut[] => {
    const removals = removable
      .filter((name) => isSet(this.filters()[name]))
      .map((name) => ({
        label: translate(`FILTER.REMOVE.${name}`),
        take: () => this.list.change((search) => removeFilter(search, name)),
      }));
    const clearing = { label: translate('FILTER.clearFilters'), take: () => this.list.resetFilters() };
    return isFiltered(this.filters()) ? [...removals, clearing] : removals;
  });
  protected readonly showMapBtn = computed(
    () => !this.isMapOpen() && !this.planDayActive() && !!this.list.city() && !isWebPlace(this.list.city()),
  );
  private readonly tidyAddress = injectTidyAddress('openMap', 'preloadVenues');

  constructor() {
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((query) => {
      const params = placesTabParams(query);
      this.list.handleQueryParams(params);
      if (params.openMap) this.toggleMap();
      this.tidyAddress(params);
    });
    showGuideOnce('places', placesGuide);
    effect(() => {
      if (this.showMap() || this.list.page()) untracked(() => void this.loadMap());
    });

    // Angular doesn't update a hidden tab. If the map is closed while the tab is hidden, update the tab here: otherwise
    // the map would still exist, and open again at its old position.
    const changes = inject(ChangeDetectorRef);
    this.map.mapState$
      .pipe(distinctUntilChanged(), skip(1), takeUntilDestroyed())
      .subscribe((isOpen) => isOpen || changes.detectChanges());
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

  protected onPlaceCardEvent(link: PlaceCardEvent, place: ListedPlace): void {
    this.links((links) => links.onPlaceCardEvent(link, place));
  }

  protected goToPage(place: ListedPlace): void {
    void this.openVenue(place);
    this.analytics.trackEvent('Venue Viewed', { label: 'from-card' });
  }

  protected toggleMap(): void {
    this.map.toggleMap();
  }

  /**
   * Applies the filters that the user has chosen on the map to the list. If any are set, the list also searches around
   * the point that the map showed last.
   */
  protected onMapClosed(search: PlaceSearch): void {
    // If the user hasn't changed the filters on the map, the list stays as it was.
    if (search.filters === this.filters()) return;
    this.list.change(({ around }) =>
      isFiltered(search.filters) ? search : { ...search, around: isMidpoint(around) ? around : null },
    );
  }

  private async loadMap(): Promise<void> {
    if (this.hasMapCode()) return;
    try {
      await withTimeout(() => import('../map/map-box.component'), longestWaitForMapCode);
      this.hasMapCode.set(true);
    } catch (error) {
      if (!this.showMap()) return;
      this.map.toggleMap(false);
      this.feedback.showNotLoaded(error);
    }
  }

  private async openFilters(): Promise<void> {
    const isLocationSearch = isAroundMe(this.list.city());
    const inForce = filtersInForce(this.list.search(), isLocationSearch);
    const values = await this.feedback.openModal('search-filter-modal', inForce, 'large-overlay-modal');
    if (values) this.list.change((search) => applyFilters(search, values, isLocationSearch));
  }
}
