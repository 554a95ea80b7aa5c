import { Injectable, computed, inject, signal } from '@angular/core';
import type { PagedList } from 'app/api/models/paged-list';
import { listenTo } from 'app/core/event-bus.service';
import { slot } from 'app/core/store/slot';
import { keepRows } from 'app/core/utils/helpers/keep-rows';
import { type ActiveCity, isArea, isAroundMe, isWebPlace } from 'app/location/city.model';
import { holdsIn } from 'app/location/visited-city';
import { CategoryType } from 'app/search/categories/category-type';
import type { ListedPlace } from 'app/search/places/listed-place';
import { openByThen } from 'app/search/places/open-places';
import {
  type PlaceSearch,
  everything,
  isMidpoint,
  searchWithin,
  searchedInputs,
} from 'app/search/places/place-search.model';
import { PlacesService } from 'app/search/places/places.service';
import { isOpen } from 'app/shared/hours/opening-hours';
import { clearFilters, isOutdated, isPlain, removeFilter } from '../chosen-filters';
import { MapService } from '../map/map.service';
import { CityPlaceList } from './city-place-list';
import type { LastVisit } from './last-visit';
import { LastVisitService } from './last-visit.service';
import type { PlacesTabParams } from './places-tab-params';

/** With fewer venues than this around the user, the list offers a wider search. */
const few = 15;

/** The list of the places tab: what is searched for, where, and the venues found so far. */
@Injectable()
export class PlaceList extends CityPlaceList {
  private readonly placesService = inject(PlacesService);
  private readonly lastVisits = inject(LastVisitService);
  private readonly map = inject(MapService);

  readonly search = this.map.search;
  /** Null while the first page is loading. */
  readonly page = slot(this.store.list$('places'));
  /** The tab's contents from the last visit, shown after a start until the first page is loaded. */
  readonly lastVisit = signal<LastVisit | null>(null);
  readonly items = computed(() => {
    const last = this.lastVisit()?.places;
    return this.page()?.items ?? (last?.length ? last : this.placesService.nearest());
  });
  private readonly endOfList = signal(false);
  readonly hasMore = computed(() => {
    const page = this.page();
    return !page || (!!page.nextToken && !this.endOfList());
  });

  /**
   * The city that the list offers to search instead, if there are few venues around the user or around the midpoint
   * between friends. Otherwise undefined.
   */
  readonly widerCity = computed(() => {
    const [city, page, { around }] = [this.city(), this.page(), this.search()];
    if (!isAroundMe(city) || !page || page.items.length >= few) return undefined;
    if (!around) return city.nearestCity;
    return isMidpoint(around) ? (around.city ?? city.nearestCity) : undefined;
  });

  constructor() {
    super();
    this.search.set(everything);
    listenTo('all:wanted', (type) => {
      if (type === CategoryType.ENTITY) this.change((search) => clearFilters({ ...search, around: null }));
    });
  }

  /**
   * Updates a list that is out of date. In a list of open venues, removes venues that have closed, and adds newly
   * opened venues at the end. Loads any other list again.
   */
  override catchUp(): void {
    const isOver = (search: PlaceSearch) => isOutdated(search, this.searchedAt, this.city());
    if (!isOver(this.search())) return;
    const open = this.page()?.items.filter((place) => isOpen(place, new Date()));
    // Load the whole list again if all its venues have closed, or if it is also filtered by a day that is over.
    if (!open?.length || isOver(removeFilter(this.search(), 'openNow'))) return this.searchAnew();
    this.searchedAt = new Date();
    this.endOfList.set(false);
    this.store.setList('places', { items: open, nextToken: openByThen });
    this.reach(this.firstRow());
  }

  expandSearchRadius(): void {
    const { km } = searchedInputs(this.search());
    if (km) this.change((search) => searchWithin(km + 10, search));
  }

  protected override readonly request: PlacesService['searchForPlaces'] = (...wanted) =>
    this.placesService.searchForPlaces(...wanted);

  protected override start(params: PlacesTabParams): void {
    if (!Object.values(params).some(Boolean)) void this.showLastVisit();
    super.start(params);
  }

  private async showLastVisit(): Promise<void> {
    const visit = isPlain(this.search()) ? await this.lastVisits.read() : null;
    if (!this.page() && isPlain(this.search())) this.lastVisit.set(visit);
  }

  protected override moveTo(city: ActiveCity): void {
    this.lastVisit.update((visit) => (visit && holdsIn(city, visit.city) ? visit : null));
    super.moveTo(city);
  }

  /** Searches again, and removes the places saved at the last visit, since they may not match the new search. */
  protected override searchAnew(): void {
    this.dropLastPlaces();
    if (this.store.getKey('isOffline')) void this.showLastVisit();
    super.searchAnew();
  }

  protected override settle(page: PagedList<ListedPlace> | null, isFirst: boolean): void {
    // The backend may send a `nextToken` even on the last page, so an empty page marks the end of the list, too.
    this.endOfList.set(!!page && !isFirst && !page.items.length);
    if (!page) void this.showLastVisit();
    else if (isFirst && !this.searchFurther(page)) this.mergeIntoShown();
  }

  /**
   * Replaces the places saved at the last visit by the first page of results. Places that the user already sees stay in
   * their rows.
   */
  private mergeIntoShown(): void {
    const [page, shown, city] = [this.page(), this.lastVisit()?.places, this.city()];
    if (page && shown?.length) this.store.setList('places', { ...page, items: keepRows(shown, page.items) });
    this.dropLastPlaces();
    const isMainCity = city && !isArea(city) && !isWebPlace(city);
    if (isMainCity && this.items().length && isPlain(this.search())) void this.lastVisits.save(city, this.items());
  }

  /**
   * Removes the places saved at the last visit. The categories saved with them stay until the city's categories are
   * loaded.
   */
  private dropLastPlaces(): void {
    this.lastVisit.update((visit) => visit && { ...visit, places: [] });
  }
}
