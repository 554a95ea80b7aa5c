import { DestroyRef, type WritableSignal, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import type { PagedList } from 'app/api/models/paged-list';
import { AROUND_ME_COVERAGE_KM } from 'app/location/cities.service';
import { cityForSearch } from 'app/location/city-for-search';
import { type ActiveCity, isAroundMe, isWebPlace } from 'app/location/city.model';
import { isSamePlace } from 'app/location/same-place';
import type { ListedPlace } from 'app/search/places/listed-place';
import { type PlaceSearch, kmAroundUser, searchWithin, searchedInputs } from 'app/search/places/place-search.model';
import type { PlacesService } from 'app/search/places/places.service';
import { CardList } from 'app/shared/cards/card-list';
import { emptyAddress, pointOf } from 'app/shared/page/tab-address';
import { clearFilters } from '../chosen-filters';
import { searchIn } from './city-search';
import { leaveCity } from './leave-city';
import { type PlacesTabParams, isNewSearch, searchByParams } from './places-tab-params';

/** The venues that a tab finds in the active city: what its address asks for, until the user chooses something else. */
export abstract class CityPlaceList extends CardList<ListedPlace> {
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);

  abstract readonly search: WritableSignal<PlaceSearch>;
  readonly city = signal<ActiveCity | null>(null);

  private currentParams?: PlacesTabParams;
  /** The last search that was sent. */
  private searched?: PlaceSearch;

  protected abstract readonly request: PlacesService['searchForPlaces'];

  /** Searches as the tab's address asks for, and first of all begins to follow the active city. */
  handleQueryParams(params: PlacesTabParams): void {
    if (!isNewSearch(params, this.currentParams)) return;
    const before = this.currentParams;
    // The same point may be asked for again.
    this.currentParams = pointOf(params) ? { ...params, lat: undefined, lon: undefined } : params;
    this.update((search) => this.searchByParams(search, params, before));

    if (!before) this.start(params);
    else if (params.preloadVenues) this.begin();
    else this.searchAnew();
  }

  protected searchByParams(search: PlaceSearch, params: PlacesTabParams, before?: PlacesTabParams): PlaceSearch {
    return searchByParams(search, params, before);
  }

  /** Searches as the user chooses. Other screens may then ask for the same search as before. */
  change(change: (search: PlaceSearch) => PlaceSearch): void {
    this.currentParams = {};
    emptyAddress(this.router);
    this.update(change);
    this.searchAnew();
  }

  resetFilters(): void {
    this.change(clearFilters);
  }

  protected start(params: PlacesTabParams): void {
    let isPreloaded = !!params.preloadVenues;
    cityForSearch(this.store)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((city) => {
        if (isSamePlace(city, this.city()) && !this.search().around) return;
        this.moveTo(city);
        if (!isPreloaded || !this.page()) this.findAnew();
        isPreloaded = false;
      });
  }

  /** Called before the search in the city begins. The first city leaves all that the tab's address has asked for. */
  protected moveTo(city: ActiveCity): void {
    const isFirst = !this.city();
    this.city.set(city);
    const categories = this.store.getObject('allCategories');
    this.update((search) => {
      const { filters, ...others } = isFirst ? search : leaveCity(search, city, categories);
      return { filters: { ...filters, ...searchIn(city) }, ...others };
    });
  }

  /** Without a city the search waits for one. */
  protected searchAnew(): void {
    if (this.city()) this.findAnew();
  }

  protected update(change: (search: PlaceSearch) => PlaceSearch): void {
    const { filters, sort, around } = change(this.search());
    // Around a place from the web we always search one kilometre, whatever the filters say.
    const where = isWebPlace(this.city()) && { city: null, km: 1 };
    this.search.set({ filters: { ...filters, ...where }, sort, around });
  }

  protected override load(nextToken?: string | null) {
    this.searched = this.search();
    return this.request(searchedInputs(this.searched), this.searched.sort, nextToken);
  }

  /** Looks further around a user in a suburb, where the next venue may be some way off. Tells whether it does. */
  protected searchFurther({ items }: PagedList<ListedPlace>): boolean {
    const isNear = !!this.searched && searchedInputs(this.searched).km === kmAroundUser;
    if (items.length || !isNear || !isAroundMe(this.city())) return false;
    this.update((search) => searchWithin(AROUND_ME_COVERAGE_KM, search));
    void this.find();
    return true;
  }
}
