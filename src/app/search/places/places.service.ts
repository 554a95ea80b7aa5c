import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { placeListSearchQuery } from 'app/api/documents/place-search';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import type { PlaceSort, SearchPlacesInput } from 'app/api/models/search-inputs';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { shuffle } from 'app/core/utils/helpers/random';
import { UsageService } from 'app/core/utils/usage.service';
import { isAroundMe } from 'app/location/city.model';
import { NearestCityService } from 'app/location/nearest-city.service';
import { CategoriesService } from '../categories/categories.service';
import { type ListedPlace, listedPlace } from './listed-place';
import { findOpenPlaces } from './open-places';
import { placeFilter } from './place-filter';
import { type PlaceSearchInputs, sortBy } from './place-search.model';
import { withWeekday } from './search-day';

type ListName = 'places' | 'sliderPlaces';
type Wanted = [
  inputs: PlaceSearchInputs,
  sort?: PlaceSort | null,
  nextToken?: string | null,
  limit?: number,
  silent?: boolean,
];
/** All pages of a search have the same radius (`km`) and the same day, on which the search began. */
interface Search {
  begun: Date;
  km?: number;
}
type Answer = PagedList<ListedPlace> | ErrorType | null | undefined;

const pageSize = 20;
const fullEnough = 15;

/** Searches venues for the app's lists. */
@Injectable({ providedIn: 'root' })
export class PlacesService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly usage = inject(UsageService);
  private readonly analytics = inject(AnalyticsService);
  private readonly logger = inject(LoggerService);
  private readonly categories = inject(CategoriesService);
  private readonly nearestCity = inject(NearestCityService);

  /** The latest search for each list. Responses to older searches are ignored. */
  private readonly newest = new Map<ListName, Search>();

  /**
   * The venues found nearby, shown while the app searches a larger area. The results of that search will begin with the
   * same venues.
   */
  readonly nearest = signal<ListedPlace[]>([]);

  /**
   * Loads a page of venues into the store's list `places`. Without a `nextToken`, loads the first page, which replaces
   * the list. With `silent`, only returns the page and leaves the list unchanged.
   */
  searchForPlaces(...wanted: Wanted): Promise<Answer> {
    return this.searchInto('places', 'SearchForpLaces', ...wanted);
  }

  /** Does the same as `searchForPlaces`, but with the store's list `sliderPlaces`. */
  searchForSliderPlaces(...wanted: Wanted): Promise<Answer> {
    return this.searchInto('sliderPlaces', 'SearchForSliderPlaces', ...wanted);
  }

  /** Prepares a page of venues for a list: adds the fields that their cards need. */
  cleanDataForList<T extends PagedList<Entity>>(page: T): T & PagedList<ListedPlace> {
    const items = page.items.map((place) => listedPlace(place, (title) => this.categories.getCategoryImage(title)));
    return { ...page, items };
  }

  addPlacesImpressions(places: Entity[]): void {
    for (const place of places) {
      this.analytics.trackEvent('Venue Impression', { venue: place.id });
      this.usage.addVenueCount(place, 'impressions');
    }
  }

  private async searchInto(
    list: ListName,
    operation: string,
    ...[inputs, sort, nextToken, limit, silent]: Wanted
  ): Promise<Answer> {
    const isFirstPage = !nextToken;
    if (isFirstPage && !silent) {
      this.newest.set(list, { begun: new Date() });
      this.store.setList(list, null);
      if (list === 'places') this.nearest.set([]);
    }
    const search = silent ? undefined : this.newest.get(list);
    const isOvertaken = () => !silent && this.newest.get(list) !== search;
    const city = this.store.getObject('city');
    try {
      const place = { location: inputs.location ?? city?.location };
      const wanted = await withWeekday({ ...inputs, km: search?.km ?? inputs.km }, place, search?.begun);
      const input = searchInput(wanted, sort, nextToken, limit);
      const request = (input: SearchPlacesInput) =>
        inputs.openNow ? findOpenPlaces(input, place, (input) => this.request(input)) : this.request(input);
      const isOrderKept = list === 'places' && !silent && input.sort?.field === 'location';
      const showNearest = (page: PagedList<Entity>) => {
        if (isOrderKept && !isOvertaken()) this.nearest.set(this.cleanDataForList(page).items);
      };
      const answer = await this.find(request, input, isFirstPage ? (limit ?? fullEnough) : 0, showNearest, search);
      if (isOvertaken() || !isPage(answer)) return answer;
      const page = this.cleanDataForList(answer);
      const isEmpty = !page.items.length && !this.store.getList(list)?.items;
      if (isEmpty && this.nearestCity.moveToNearestCity(inputs, city)) return undefined;
      if (!silent) this.show(list, page, isFirstPage, input.sort?.field === 'score' && !isAroundMe(city));
      return page;
    } catch (error) {
      this.logger.error(error, `Places Service: ${operation}()`);
      if (!silent && !isOvertaken()) this.show(list, { items: [], nextToken: null }, isFirstPage);
      return ErrorType.ERROR;
    }
  }

  /**
   * Requests a page. If the page has fewer venues than `wanted`, requests it once more with a radius that is 3 km
   * larger.
   */
  private async find(
    request: (input: SearchPlacesInput) => Promise<Answer>,
    input: SearchPlacesInput,
    wanted: number,
    begin: (page: PagedList<Entity>) => void,
    search?: Search,
  ): Promise<Answer> {
    const answer = await request(input);
    const km = input.filter?.km;
    if (!km || !isPage(answer) || answer.items.length >= wanted) return answer;
    begin(answer);
    const wider = await request({ ...input, filter: { ...input.filter, km: km + 3 } });
    if (!isPage(wider)) return answer;
    if (search) search.km = km + 3;
    return wider;
  }

  private request(input: SearchPlacesInput): Promise<Answer> {
    const variables = { input, dateTime: { ge: dayjs().startOf('day').valueOf() } };
    return this.ask(placeListSearchQuery, variables);
  }

  private show(list: ListName, page: PagedList<ListedPlace>, isFirstPage: boolean, isShuffled = false): void {
    // Leave out venues that the list already contains. In a list of venues that are open now, the next page may come
    // from a new search, which finds the same venues again.
    const before = isFirstPage ? [] : (this.store.getList(list)?.items ?? []);
    const added = page.items.filter(({ id }) => !before.some((place) => place.id === id));
    const items = isShuffled && isFirstPage ? shuffle(added) : added;
    if (isFirstPage) this.store.setList(list, { ...page, items });
    else this.store.addItemsToList(list, { ...page, items });
    this.addPlacesImpressions(items);
  }
}

function searchInput(
  inputs: PlaceSearchInputs,
  sort: PlaceSort | null | undefined,
  nextToken: string | null | undefined,
  limit: number | undefined,
): SearchPlacesInput {
  const filter = placeFilter(inputs);
  return {
    filter,
    sort: sort ?? sortBy(filter.location ? 'location' : 'score'),
    limit: limit ?? pageSize,
    nextToken,
  };
}

const isPage = (answer: Answer): answer is PagedList<ListedPlace> => !isFailure(answer) && !!answer?.items;
