import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { mapPlaceSearchQuery } from 'app/api/documents/place-search';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import type { SearchPlacesInput } from 'app/api/models/search-inputs';
import { StoreService } from 'app/core/store/store.service';
import { type ActiveCity, cityToSearchIn, isArea } from 'app/location/city.model';
import { findOpenPlaces } from 'app/search/places/open-places';
import { placeFilter } from 'app/search/places/place-filter';
import { type PlaceSearch, type PlaceSearchInputs, searchedInputs, sortBy } from 'app/search/places/place-search.model';
import { withWeekday } from 'app/search/places/search-day';

const pageSize = 400;
/** If a page has no more venues than this, it is taken for the last one, and no further page is requested. */
const nearlyFull = 0.8 * pageSize;

type Found = PagedList<Entity> | ErrorType | null | undefined;

/** Finds all venues of a city, or around the user, with the filters of the places tab. */
@Injectable()
export class MapSearchService extends ApiService {
  private readonly store = inject(StoreService);

  /** The number of venues that the running search has found so far. */
  readonly placesCount = signal(0);

  /**
   * Finds all venues, page by page. After an abort, requests no more pages, and ignores the one that is still loading.
   */
  async searchForPlaces(search: PlaceSearch, signal: AbortSignal): Promise<Entity[] | ErrorType> {
    const inputs = mapInputs(search, this.store.getObject('city'));
    const place = { location: inputs.location };
    const request = (input: SearchPlacesInput): Promise<Found> => this.ask(mapPlaceSearchQuery, { input });
    const places: Entity[] = [];
    let nextToken: string | null = null;
    this.placesCount.set(0);
    const filter = placeFilter(await withWeekday(inputs, place));
    do {
      const next: SearchPlacesInput = { filter, sort: sortBy('location'), limit: pageSize, nextToken };
      const page: Found = await (inputs.openNow ? findOpenPlaces(next, place, request) : request(next));
      if (signal.aborted) break;
      if (isFailure(page) || !page?.items) return places.length ? places : ((page as ErrorType) ?? ErrorType.ERROR);
      places.push(...page.items);
      this.placesCount.set(places.length);
      nextToken = page.items.length > nearlyFull ? page.nextToken : null;
    } while (nextToken);
    return places;
  }
}

/**
 * The filters to send to the backend. A city is searched as a whole, an area with the radius of the places tab, and the
 * surroundings of a point with a large radius.
 */
function mapInputs(search: PlaceSearch, city: ActiveCity | null): PlaceSearchInputs {
  const wholeCity = !search.around &&
    !isArea(city) && { city: cityToSearchIn(city), location: city?.location, km: 200 };
  return { ...searchedInputs(search), ...wholeCity };
}
