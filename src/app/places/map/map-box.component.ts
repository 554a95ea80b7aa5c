import {
  Component,
  DestroyRef,
  ElementRef,
  ViewEncapsulation,
  afterNextRender,
  computed,
  effect,
  inject,
  linkedSignal,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { City } from 'app/api/models/city';
import type { Entity } from 'app/api/models/entity';
import type { Location } from 'app/api/models/location';
import { withTimeout } from 'app/api/reach';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { appReopened$ } from 'app/core/device/app';
import { isNotNull } from 'app/core/is-not-null';
import { isRendered } from 'app/core/is-rendered';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { distanceBetweenCoords, haversineDistance } from 'app/core/utils/helpers/geometry';
import { chooseCity, trackUserCity } from 'app/location/chosen-city';
import { cityToSearchIn, isArea, isAroundMe, isWebPlace } from 'app/location/city.model';
import { GeolocationService } from 'app/location/geolocation.service';
import { mayLookForUser } from 'app/location/location-switch';
import { searchedCategories } from 'app/search/places/place-filter';
import { type PlaceSearch, kmAroundUser } from 'app/search/places/place-search.model';
import { closeOnBack } from 'app/shared/page/close-on-back';
import { injectRetryOnView } from 'app/shared/page/retry-on-view';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { filtersInForce, isFiltered, isOutdated } from '../chosen-filters';
import { MapCards } from './map-cards.component';
import { applyMapFilters, removeCategory } from './map-filters';
import { MapSearchService } from './map-search.service';
import { MapService } from './map.service';
import { orderPlacesByCenter } from './order-places-by-center';
import { type MapActions, VenueMap, type View } from './venue-map';

/** In milliseconds. After a search, the number of venues found stays visible for this long. */
const readingMs = 600;
/** In milliseconds. A map that hasn't loaded by then closes, and the user sees the list again. */
const longestWaitForMap = 20_000;
const wholeCity = 10;
const fewStreets = 14.5;
/** In kilometres. If the user's known position was wrong by more than this, the map moves to the new position. */
const aFewSteps = 0.1;

/** The venues of the places tab on a map. The component exists only while the map is open. */
@Component({
  selector: 'map-box',
  imports: [SharedModule, ErrorTypeComponent, MapCards],
  providers: [MapSearchService],
  templateUrl: './map-box.component.html',
  styleUrl: './map-box.component.scss',
  encapsulation: ViewEncapsulation.None, // so that the styles apply to the markers
})
export class MapBoxComponent {
  private readonly analytics = inject(AnalyticsService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly geolocation = inject(GeolocationService);
  private readonly logger = inject(LoggerService);
  private readonly mapSearch = inject(MapSearchService);
  private readonly mapService = inject(MapService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);

  /** Emits the map's last search when the map closes. It contains the point that the map showed last. */
  readonly mapClosed = output<PlaceSearch>();

  private readonly canvas = viewChild.required<ElementRef<HTMLElement>>('canvas');
  /** Undefined until the map has loaded. */
  protected readonly map = signal<VenueMap | undefined>(undefined);
  private readonly view = signal<View>({ points: [] });

  protected readonly city = slot(this.store.object$('city'));
  protected readonly pointName = this.mapService.pointName;
  protected readonly isAroundMe = computed(() => isAroundMe(this.city()));
  protected readonly where = computed(() => {
    const city = this.city();
    if (this.pointName()) return translate('PLACES.MAP.aroundHere');
    if (isAroundMe(city)) return translate('PLACES.MAP.aroundYou');
    if (isWebPlace(city)) return translate('PLACES.MAP.aroundPlace', { place: city.title });
    if (this.search().around) return translate('PLACES.MAP.aroundHere');
    return city && translate('PLACES.MAP.inCity', { city: city.title });
  });
  private readonly cities = slot(this.store.list$('cities'));
  private readonly otherCities = computed(() => {
    const here = cityToSearchIn(this.city());
    return this.cities()?.items.filter((city) => city.title !== here && city.location && hasPlaces(city)) ?? [];
  });
  private readonly position = slot(this.store.object$('position'));
  private readonly isSignedIn = slot(this.store.key$('authenticated'));
  private readonly user = slot(this.store.object$('currentUser'));

  /** Starts as the search of the places tab, and is reset to it whenever that search changes. */
  protected readonly search = linkedSignal<PlaceSearch>(() => {
    const { filters, sort, around } = this.mapService.search();
    // If the tab's filters contain a location, search around it. For an area of a city, this location is only the
    // area's centre: search the whole area instead.
    const point = around ?? (isArea(untracked(this.city)) ? null : filters.location);
    return { filters, sort, around: point && { lat: point.lat, lon: point.lon } };
  });
  protected readonly isFiltered = computed(() => isFiltered(this.search().filters));
  /** The categories that were chosen on the map. */
  protected readonly chosenCategories = signal<string[]>([]);

  protected readonly searching = signal(true);
  protected readonly failure = signal<ErrorType | null>(null);
  private readonly retryLater = injectRetryOnView(() => this.failure() && this.find());
  protected readonly placesCount = this.mapSearch.placesCount;
  protected readonly loadingLocation = signal(false);
  private newest?: AbortController;
  private searchedAt?: Date;

  protected readonly places = signal<Entity[]>([]);
  /** The venues at one address that the user has tapped; null again once the user moves the map. */
  protected readonly neighbours = signal<Entity[] | null>(null);
  /** The centre of the map. Undefined until the user moves the map while it is zoomed in. */
  protected readonly center = signal<Location | undefined>(undefined);

  constructor() {
    this.analytics.trackEvent('Map Opened');
    this.destroyRef.onDestroy(() => this.newest?.abort());

    // The back button closes the map, but not while a venue's page covers it. Check the address, since a swipe back
    // uncovers the map before the venue's page is left.
    const router = inject(Router);
    closeOnBack(
      () => router.url.startsWith('/tabs/tabs/places'),
      () => this.close(),
    );
    appReopened$.pipe(takeUntilDestroyed()).subscribe(() => this.catchUp());
    afterNextRender(() => void this.open());
    effect(() => {
      this.mapService.search();
      // Until a city is known, neither the places tab nor the map searches.
      if (untracked(this.city)) void untracked(() => this.start());
    });
    effect(() => {
      const view = this.view();
      this.map()?.moveTo(view);
      untracked(() => {
        // If the map or the user's position has loaded after the venues, make sure now that a venue is visible.
        if (view.atOnce && !this.searching()) this.revealNearest();
      });
    });
    effect(() => this.map()?.showPlaces(this.places()));
    effect(() => this.map()?.showCities(this.otherCities()));
    effect(() => {
      const position = this.position();
      // Until the user's position is known, the store may contain the centre of a city: don't show the user there.
      if (position && !position.fromCity) this.map()?.showUser(this.isSignedIn() ? this.user() : null, position);
    });
  }

  private isVisible(): boolean {
    return isRendered(this.canvas().nativeElement);
  }

  protected close(): void {
    this.mapClosed.emit(this.search());
    this.mapService.toggleMap(false);
  }

  protected chooseCity(): void {
    void this.feedback.openModal('locations-list', { hideLocation: false, hideAreas: true });
  }

  protected async openFilters(): Promise<void> {
    const inForce = filtersInForce(this.search(), false);
    const values = await this.feedback.openModal('search-filter-modal', inForce, 'large-overlay-modal');
    if (!values) return;
    this.search.update((search) => applyMapFilters(search, values));
    this.chosenCategories.set(searchedCategories(this.search().filters) ?? []);
    void this.find();
  }

  protected removeCategory(title: string): void {
    this.chosenCategories.update((titles) => titles.filter((other) => other !== title));
    this.search.update((search) => removeCategory(search, title));
    void this.find();
  }

  protected async locate(): Promise<void> {
    const search = this.search();
    this.loadingLocation.set(true);
    const known = this.position();
    // During a search, an overlay covers the map, so that an animation would be invisible.
    if (known) this.view.set({ points: [known], zoom: fewStreets, atOnce: this.searching() });
    const found = await this.geolocation.getCurrentPosition(false, true);
    this.loadingLocation.set(false);
    // If the user has moved the map or changed the search while the device was being located, don't move the map to the
    // user's position.
    if (this.destroyRef.destroyed || this.search() !== search) return;
    if (found === undefined && this.isVisible()) this.explainNoPosition();
    if (!found) return;
    this.searchAround(found);
    const isCorrected = !known || distanceBetweenCoords(known.lat, known.lon, found.lat, found.lon, 'K') > aFewSteps;
    if (isCorrected) this.view.set({ points: [found], zoom: fewStreets, atOnce: true });
    const isNear = ({ location }: Entity) => !!location && haversineDistance(location, found) <= kmAroundUser;
    // If no loaded venue is near the user, search again: the loaded venues may be in another city.
    if (!this.searching() && !this.places().some(isNear)) void this.find();
  }

  private explainNoPosition(): void {
    void this.feedback.showToast(translate('PLACES.MAP.noPosition'), {
      duration: 3000,
      header: translate('PLACES.MAP.noPositionTitle'),
    });
  }

  protected goTo({ location }: Entity): void {
    if (location) this.view.set({ points: [location] });
  }

  protected openPlace(place: Entity): void {
    if (this.searching()) return;
    void this.feedback.openModal('event-summary', { entity: place }, 'auto-height ios-slide-modal');
  }

  private openNeighbours(places: Entity[]): void {
    this.neighbours.set(places);
    this.goTo(places[0]);
  }

  protected async find(): Promise<void> {
    this.newest?.abort();
    const { signal } = (this.newest = new AbortController());
    this.searching.set(true);
    this.searchedAt = new Date();
    this.failure.set(null);
    const found = await this.mapSearch.searchForPlaces(this.search(), signal);
    if (signal.aborted) return;
    if (isFailure(found)) {
      this.failure.set(found);
      this.retryLater();
    } else {
      this.show(found);
      await new Promise((resolve) => setTimeout(resolve, readingMs));
      if (!signal.aborted) this.revealNearest();
    }
    if (!signal.aborted) this.searching.set(false);
  }

  /** Searches again if the results are out of date when the user comes back to the app. */
  private catchUp(): void {
    if (isOutdated(this.search(), this.searchedAt, this.city())) void this.find();
  }

  private async open(): Promise<void> {
    try {
      const actions: MapActions = {
        openPlace: (place) => this.openPlace(place),
        openNeighbours: (places) => this.openNeighbours(places),
        openCity: (city) => this.openCity(city),
        viewChanged: (center, zoom) => this.follow(center, zoom),
      };
      const map = await withTimeout(
        (end) => VenueMap.open(this.canvas().nativeElement, actions, end),
        longestWaitForMap,
      );
      if (this.destroyRef.destroyed) return map.remove();
      this.destroyRef.onDestroy(() => map.remove());
      this.map.set(map);
    } catch (error) {
      if (this.destroyRef.destroyed) return;
      this.logger.error(error, 'open - Map');
      void this.feedback.showToast(translate('PLACES.mapError'), { duration: 3000 });
      this.mapService.toggleMap(false);
    }
  }

  private async start(): Promise<void> {
    const { around } = this.search();
    const location = around ?? this.city()?.location;
    this.chosenCategories.set([]);
    this.center.set(undefined);
    void this.find();
    const isAroundUser = this.isAroundMe() && !this.pointName();
    if (isAroundUser && (await mayLookForUser(this.store))) void this.locate();
    else if (location) this.view.set({ points: [location], zoom: around ? fewStreets : wholeCity, atOnce: true });
  }

  private show(places: Entity[]): void {
    this.places.set(places);
    this.neighbours.set(null);
    if (!this.search().around && places.length) this.view.set({ points: pointsOf(places), atOnce: true });
  }

  /** After a search around a point, zooms out to the nearest venue if no venue is visible. */
  private revealNearest(): void {
    const { around } = this.search();
    if (!around) return;
    // Find the venue nearest to `around`. The list may be sorted differently, or by the distance from another point.
    const points = pointsOf(orderPlacesByCenter(this.places(), around));
    if (!points.length || this.map()?.shows(points) !== false) return;
    this.map()!.moveTo({ points: [around, beyond(around, points[0])], atOnce: true });
  }

  private openCity(city: City): void {
    chooseCity(this.store, city);
    trackUserCity(this.analytics, city);
  }

  /** After the user has moved the map, the next search is around its new centre. */
  private follow(center: Location, zoom: number): void {
    this.searchAround(center);
    this.neighbours.set(null);
    if (Math.floor(zoom) > wholeCity) this.center.set(center);
  }

  private searchAround({ lat, lon }: Location): void {
    this.search.update((search) => ({ ...search, around: { lat, lon } }));
  }
}

const pointsOf = (places: Entity[]) => places.map(({ location }) => location).filter(isNotNull);

/**
 * A point behind the venue, 1.5 times as far away from `from` as the venue itself. The map may show the venue as part
 * of a cluster, whose circle can be further away than the venue.
 */
const beyond = (from: Location, { lat, lon }: Location): Location => ({
  lat: lat + (lat - from.lat) / 2,
  lon: lon + (lon - from.lon) / 2,
});

/** Whether the app lists venues in a city. It does, unless the city's record turns this off. */
const hasPlaces = ({ config }: City) => config?.places ?? true;
