import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import type { PagedList } from 'app/api/models/paged-list';
import { appStateChange$ } from 'app/core/device/app';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { keepRows } from 'app/core/utils/helpers/keep-rows';
import { AROUND_ME_COVERAGE_KM } from 'app/location/cities.service';
import { cityForSearch } from 'app/location/city-for-search';
import { type ActiveCity, isArea, isAroundMe, isWebPlace } from 'app/location/city.model';
import { isSamePlace } from 'app/location/same-place';
import { holdsIn } from 'app/location/visited-city';
import type { ListedPlace } from 'app/search/places/listed-place';
import { type PlaceSearch, searchedInputs } from 'app/search/places/place-search.model';
import { PlacesService } from 'app/search/places/places.service';
import { CardList } from 'app/shared/cards/card-list';
import { emptyAddress, pointOf } from 'app/shared/cards/tab-address';
import { clearFilters, forToday, isOutdated, isPlain } from '../chosen-filters';
import { MapService, everything } from '../map/map.service';
import { kmAroundUser, searchIn } from './city-search';
import type { LastVisit } from './last-visit';
import { LastVisitService } from './last-visit.service';
import { type PlacesTabParams, isNewSearch, searchByParams } from './places-tab-params';

const pageSize = 20;
/** With fewer venues around, the user is offered to look further. */
const few = 15;

/** The list of the places tab: what is searched for, where, and the venues found so far. */
@Injectable()
export class PlaceList extends CardList<ListedPlace> {
  private readonly store = inject(StoreService);
  private readonly placesService = inject(PlacesService);
  private readonly lastVisits = inject(LastVisitService);
  private readonly map = inject(MapService);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);

  readonly search = this.map.search;
  readonly city = signal<ActiveCity | null>(null);
  /** Nothing while the first page is on its way. */
  readonly page = slot(this.store.list$('places'));
  /** Stands in after a start until the first page has arrived, and for as long as it doesn't. */
  readonly lastVisit = signal<LastVisit | null>(null);
  readonly items = computed(() => this.page()?.items ?? this.lastVisit()?.places ?? []);
  private readonly endOfList = signal(false);
  readonly hasMore = computed(() => {
    const page = this.page();
    return !page || (!!page.nextToken && !this.endOfList());
  });

  /** The covered city to look in where there is little around the user. */
  readonly widerCity = computed(() => {
    const [city, page] = [this.city(), this.page()];
    return isAroundMe(city) && !this.search().around && page && page.items.length < few ? city.nearestCity : undefined;
  });

  private currentParams?: PlacesTabParams;
  /** The last search that was sent. */
  private searched = this.search();
  /** When the first page was asked for. */
  private searchedAt?: Date;

  constructor() {
    super();
    this.map.setFilters(everything);
    appStateChange$.pipe(takeUntilDestroyed()).subscribe(({ isActive }) => {
      if (isActive && isOutdated(this.search(), this.searchedAt)) this.searchFor(forToday);
    });
  }

  /** Searches as the tab's address asks for, and first of all begins to follow the active city. */
  open(params: PlacesTabParams): void {
    if (!isNewSearch(params, this.currentParams)) return;
    const isFirst = !this.currentParams;
    const isPoint = !!pointOf(params);
    // The same point may be asked for again.
    this.currentParams = isPoint ? { ...params, lat: undefined, lon: undefined } : params;
    this.update((search) => searchByParams(search, params));

    if (isFirst) {
      if (!Object.values(params).some(Boolean)) void this.showLastVisit();
      this.followCity(!!params.preloadVenues, isPoint);
    } else if (params.preloadVenues) this.begin();
    else this.searchAnew();
  }

  /** The user's own choice; what other screens asked for before may be asked for again. */
  change(change: (search: PlaceSearch) => PlaceSearch): void {
    this.currentParams = {};
    emptyAddress(this.router);
    this.searchFor(change);
  }

  resetFilters(): void {
    this.change(clearFilters);
  }

  expandSearchRadius(): void {
    this.change(({ filters, ...search }) => ({
      ...search,
      filters: { ...filters, km: filters.km && filters.km + 10 },
    }));
  }

  private searchFor(change: (search: PlaceSearch) => PlaceSearch): void {
    this.update(change);
    this.searchAnew();
  }

  private async showLastVisit(): Promise<void> {
    const visit = isPlain(this.search()) ? await this.lastVisits.read() : null;
    if (!this.page() && isPlain(this.search())) this.lastVisit.set(visit);
  }

  private followCity(isPreloaded: boolean, isAtPoint: boolean): void {
    cityForSearch(this.store)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((city) => {
        if (isSamePlace(city, this.city()) && !this.search().around) return;
        this.lastVisit.update((visit) => (visit && holdsIn(city, visit.city) ? visit : null));
        // On the stored record itself, so that no other reader acts on it.
        if (isAroundMe(city) && city.userHasMoved) city.userHasMoved = false;
        this.city.set(city);
        const where = isAtPoint ? { km: 3 } : searchIn(city);
        this.update(({ filters, sort }) => ({ filters: { ...filters, ...where }, sort }));
        if (!isPreloaded || !this.page()) this.findAnew();
        isPreloaded = isAtPoint = false;
      });
  }

  private update(change: (search: PlaceSearch) => PlaceSearch): void {
    const { filters, sort, around } = change(this.search());
    // Around a place from the web we always search one kilometre, whatever the filters say.
    const where = isWebPlace(this.city()) && { city: null, km: 1 };
    this.map.setFilters({ filters: { ...filters, ...where }, sort, around });
  }

  /** What the user saw last time doesn't fit another search. Without a city the search waits for one. */
  private searchAnew(): void {
    this.dropLastPlaces();
    if (this.store.getKey('isOffline')) void this.showLastVisit();
    if (this.city()) this.findAnew();
  }

  protected override load(nextToken?: string | null) {
    if (!nextToken) this.searchedAt = new Date();
    this.searched = this.search();
    return this.placesService.searchForPlaces(searchedInputs(this.searched), this.searched.sort, nextToken);
  }

  protected override settle(page: PagedList<ListedPlace> | null, isFirst: boolean): void {
    // A list that stays short after a further page has nothing more to offer.
    this.endOfList.set(!!page && !isFirst && this.items().length < pageSize);
    if (!page) void this.showLastVisit();
    else if (
      isFirst &&
      !page.items.length &&
      isAroundMe(this.city()) &&
      searchedInputs(this.searched).km === kmAroundUser
    ) {
      // In a suburb the next place can be as far away as the app still counts as near.
      this.update(({ filters, sort }) => ({ filters: { ...filters, km: AROUND_ME_COVERAGE_KM }, sort }));
      void this.find();
    } else if (isFirst) this.keepInPlace();
  }

  /** Rows that the user sees already stay where they are. */
  private keepInPlace(): void {
    const [page, shown, city] = [this.page(), this.lastVisit()?.places, this.city()];
    if (page && shown?.length) this.store.setList('places', { ...page, items: keepRows(shown, page.items) });
    this.dropLastPlaces();
    const isMainCity = city && !isArea(city) && !isWebPlace(city);
    if (isMainCity && this.items().length && isPlain(this.search())) void this.lastVisits.keep(city, this.items());
  }

  /** The categories of the last visit stay until those of the city have arrived. */
  private dropLastPlaces(): void {
    this.lastVisit.update((visit) => visit && { ...visit, places: [] });
  }
}
