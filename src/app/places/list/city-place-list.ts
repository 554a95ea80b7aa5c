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

/**
 * A tab's list of venues in the active city. The search begins with the filters in the tab's URL; then the user can
 * change them.
 */
export abstract class CityPlaceList extends CardList<ListedPlace> {
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);

  abstract readonly search: WritableSignal<PlaceSearch>;
  readonly city = signal<ActiveCity | null>(null);

  private currentParams?: PlacesTabParams;
  /** The last search that was sent. */
  private searched?: PlaceSearch;

  protected abstract readonly request: PlacesService['searchForPlaces'];

  /**
   * Starts a search with the filters in the tab's URL. From the first call on, a change of the active city also starts
   * a new search.
   */
  handleQueryParams(params: PlacesTabParams): void {
    if (!isNewSearch(params, this.currentParams)) return;
    const before = this.currentParams;
    // Forget the coordinates in this URL, so that another link with the same coordinates starts a new search.
    this.currentParams = pointOf(params) ? { ...params, lat: undefined, lon: undefined } : params;
    this.update((search) => this.searchByParams(search, params, before));

    if (!before) this.start(params);
    else if (params.preloadVenues) this.begin();
    else this.searchAnew();
  }

  protected searchByParams(search: PlaceSearch, params: PlacesTabParams, before?: PlacesTabParams): PlaceSearch {
    return searchByParams(search, params, before);
  }

  /**
   * Applies the user's change to the search. Also forgets the parameters of the tab's URL, so that a link with the same
   * parameters starts a new search.
   */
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

  /**
   * Sets the city to search in. The first city keeps all filters from the tab's URL. A later city drops the filters
   * that don't fit, such as categories without venues in this city.
   */
  protected moveTo(city: ActiveCity): void {
    const isFirst = !this.city();
    this.city.set(city);
    const categories = this.store.getObject('allCategories');
    this.update((search) => {
      const { filters, ...others } = isFirst ? search : leaveCity(search, city, categories);
      return { filters: { ...filters, ...searchIn(city) }, ...others };
    });
  }

  /** Searches again. If the city isn't known yet, the search starts once it is. */
  protected searchAnew(): void {
    if (this.city()) this.findAnew();
  }

  protected update(change: (search: PlaceSearch) => PlaceSearch): void {
    const { filters, sort, around } = change(this.search());
    // Around a place from the external map service, the radius is always one kilometre, whatever the filters say.
    const where = isWebPlace(this.city()) && { city: null, km: 1 };
    this.search.set({ filters: { ...filters, ...where }, sort, around });
  }

  protected override load(nextToken?: string | null) {
    this.searched = this.search();
    return this.request(searchedInputs(this.searched), this.searched.sort, nextToken);
  }

  /**
   * If nothing was found near the user, as in a suburb, searches a larger area. Returns whether such a search has
   * started.
   */
  protected searchFurther({ items }: PagedList<ListedPlace>): boolean {
    const isNear = !!this.searched && searchedInputs(this.searched).km === kmAroundUser;
    if (items.length || !isNear || !isAroundMe(this.city())) return false;
    this.update((search) => searchWithin(AROUND_ME_COVERAGE_KM, search));
    void this.find();
    return true;
  }
}
