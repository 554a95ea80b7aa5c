import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { searchArtistsQuery } from 'app/api/documents/artists';
import { searchEventsQuery, searchRepeatEventsQuery } from 'app/api/documents/event-search';
import { searchInfluencersQuery, searchPlaceCollectionsQuery } from 'app/api/documents/influencers';
import { googlePlacesSearchQuery } from 'app/api/documents/place-search';
import { searchVenuesQuery } from 'app/api/documents/venues';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { Artist } from 'app/api/models/artist';
import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import type { User } from 'app/api/models/user';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { preferences } from 'app/core/device/preferences';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { type DisplayedList, formatLists } from 'app/core/utils/helpers/lists';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import type { WebPlaceCity } from 'app/location/city.model';
import { aMonthAgo, upcoming } from 'app/shared/event-dates/upcoming';
import { map } from 'rxjs';
import { type ResultPage, ResultPages } from './result-pages';
import {
  activeTitlesFilter,
  byTitle,
  datedEventsFilter,
  repeatEventsFilter,
  titleFilter,
  venuesFilter,
} from './search-filters';
import type { FoundEvent, RecentSearch, ResultType, SearchResult, WebPlace } from './search.model';

const historyKey = 'recent-searches';
const historyLength = 6;

type Marker = string | null;
type EventMarkers = [dated: Marker, repeating: Marker];

/**
 * Searches all that the app knows for a text. What was found last stays for the whole run, so that
 * the search page has something to show as soon as it opens.
 */
@Injectable({ providedIn: 'root' })
export class SearchService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly analytics = inject(AnalyticsService);
  private readonly logger = inject(LoggerService);

  private readonly events = new ResultPages<FoundEvent, EventMarkers>();
  private readonly places = new ResultPages<Entity>();
  private readonly artists = new ResultPages<Artist>();
  private readonly lists = new ResultPages<DisplayedList>();
  private readonly influencers = new ResultPages<User>();
  private readonly googlePlaces = new ResultPages<WebPlace, null>();

  readonly events$ = this.events.page$;
  readonly places$ = this.places.page$;
  readonly artists$ = this.artists.page$;
  readonly lists$ = this.lists.page$;
  readonly influencers$ = this.influencers.page$;
  readonly googlePlaces$ = this.googlePlaces.page$.pipe(map((page) => page?.items ?? null));

  /** Runs all searches at once, for the first pages or for those after what is there. */
  search(term: string, nextPages = false) {
    if (term && !nextPages) this.analytics.trackEvent('Search Term', { query: term });

    const run = <M, Answer>({ nextToken }: { nextToken?: M }, search: (marker?: M) => Promise<Answer>) => {
      if (!nextPages) return search();
      return nextToken ? search(nextToken) : null;
    };
    return Promise.all([
      run(this.events, (markers) => this.searchAllEvents(term, markers)),
      run(this.places, (marker) => this.searchPlaces(term, marker)),
      run(this.artists, (marker) => this.searchArtists(term, marker)),
      run(this.lists, (marker) => this.searchLists(term, marker)),
      run(this.influencers, (marker) => this.searchInfluencers(term, marker)),
      this.searchFromQuery(term),
    ]);
  }

  searchAllEvents(term: string, markers?: EventMarkers) {
    return this.events.show(this.findEvents(term, markers), !!markers);
  }

  searchEvents(term: string, nextToken?: Marker): Promise<PagedList<FoundEvent>> {
    return this.findDatedEvents(datedEventsFilter(term), 'dateTime', nextToken);
  }

  async searchRepeatEvents(term: string, nextToken?: Marker): Promise<PagedList<FoundEvent>> {
    const variables = { filter: repeatEventsFilter(term), limit: 10, nextToken };
    const page = await this.ask(searchRepeatEventsQuery, variables);
    return isFailure(page) ? nothing : page;
  }

  searchPlaces(term: string, nextToken?: Marker) {
    return this.places.show(this.findVenues(term, nextToken), !!nextToken);
  }

  searchArtists(term: string, nextToken?: Marker) {
    const variables = { filter: titleFilter(term), limit: 10, nextToken };
    return this.artists.show(this.ask(searchArtistsQuery, variables), !!nextToken);
  }

  searchLists(term: string, nextToken?: Marker) {
    const variables = { filter: { ...titleFilter(term), isPublic: { eq: 'true' } }, limit: 10, nextToken };
    const lists = this.ask(searchPlaceCollectionsQuery, variables);
    const formatted = lists.then((page) => (isFailure(page) || !page ? page : formatLists(page)));
    return this.lists.show(formatted, !!nextToken);
  }

  searchInfluencers(term: string, nextToken?: Marker) {
    const input = { filter: { query: term }, limit: 15, sort: { field: 'id', direction: 'desc' }, nextToken };
    return this.influencers.show(this.ask(searchInfluencersQuery, { input }), !!nextToken);
  }

  /** Finds places anywhere in the world. */
  async searchFromQuery(term: string): Promise<WebPlace[]> {
    const page = await this.googlePlaces.show(this.findWebPlaces(term), false);
    return isFailure(page) || !page ? [] : page.items;
  }

  /** The results that were opened last. */
  async recentSearches(): Promise<RecentSearch[]> {
    return (await preferences.getJson<RecentSearch[]>(historyKey, [{}])) ?? [];
  }

  async storeSearchQuery(result: SearchResult, resultType: ResultType): Promise<void> {
    const recent = [{ ...result, resultType }, ...(await this.recentSearches())];
    await preferences.setJson(historyKey, recent.slice(0, historyLength));
  }

  clearSearchResultHistory(): Promise<void> {
    return preferences.remove(historyKey);
  }

  /** Makes the app look around a place that is not one of its cities. */
  goToGoogleItem({ name, geometry: { location } }: WebPlace): void {
    const city: WebPlaceCity = {
      title: name,
      isFromGoogle: true,
      location: { lat: location.lat, lon: location.lng },
    };
    this.store.setObject('city', city);
  }

  /** Who types the name of a venue finds it on top, however many others hold its words somewhere. */
  private async findVenues(term: string, nextToken?: Marker) {
    const ask = (filter: object, limit: number, token?: Marker) =>
      this.ask(searchVenuesQuery, { filter, sort: {}, limit, nextToken: token });
    const [page, named] = await Promise.all([
      ask(venuesFilter(term), 10, nextToken),
      term && !nextToken ? ask(activeTitlesFilter(term), 30) : null,
    ]);
    if (isFailure(page) || isFailure(named) || !page?.items || !named?.items) return page;
    return { ...page, items: [...byTitle(named.items, term), ...page.items] };
  }

  /**
   * Repeating events come after the dated ones; the list is incomplete unless both were answered. Here, too, whoever
   * types a name finds it on top.
   */
  private async findEvents(term: string, markers?: EventMarkers) {
    const [named, dated, repeating] = await Promise.all([
      term && !markers ? this.findDatedEvents(activeTitlesFilter(term), 'endDate') : nothing,
      markers?.[0] === null ? nothing : this.searchEvents(term, markers?.[0]),
      markers?.[1] === null ? nothing : this.searchRepeatEvents(term, markers?.[1]),
    ]);
    if (!dated?.items || !repeating?.items) return null;
    const nextToken: EventMarkers = [dated.nextToken, repeating.nextToken];
    const items = [...named.items, ...dated.items, ...repeating.items];
    return { items: markers ? items : byTitle(items, term), nextToken };
  }

  /**
   * What is on stands among what begins soon. Of the last month, the latest to begin are likely to be still on, and so
   * are the latest to end: each order finds events that the other one misses.
   */
  private async findDatedEvents(
    filter: object,
    latestBy: 'dateTime' | 'endDate',
    nextToken?: Marker,
  ): Promise<PagedList<FoundEvent>> {
    const now = Date.now();
    const ask = async (dateTime: object, sort: object, limit: number) =>
      orNull(await this.ask(searchEventsQuery, { filter: { ...filter, dateTime }, sort, limit, nextToken }));
    const [begun, ahead] = await Promise.all([
      nextToken ? null : ask({ gte: aMonthAgo(), lt: now }, { field: latestBy, direction: 'desc' }, 20),
      ask({ gte: now }, { field: 'dateTime', direction: 'asc' }, 4),
      zonesKnown(),
    ]);
    const items = soonestFirst([...upcoming(begun?.items), ...(ahead?.items ?? [])]);
    return { items, nextToken: ahead?.nextToken ?? null };
  }

  private async findWebPlaces(query: string): Promise<ResultPage<WebPlace, null> | ErrorType> {
    const answer = await this.ask(googlePlacesSearchQuery, { query });
    try {
      return isFailure(answer) ? answer : { items: readWebPlaces(answer), nextToken: null };
    } catch (error) {
      this.logger.error(error, 'searchFromQuery - Search Service');
      return ErrorType.ERROR;
    }
  }
}

const nothing = { items: [], nextToken: null };

function soonestFirst(events: FoundEvent[]): FoundEvent[] {
  const away = ({ dateTime }: FoundEvent) => Math.abs((dateTime ?? 0) - Date.now());
  return events.toSorted((one, other) => away(one) - away(other));
}

function readWebPlaces(answer: string): WebPlace[] {
  const { statusCode, body } = JSON.parse(answer) as { statusCode: number; body: string | WebPlace[] };
  if (statusCode !== 200) return [];
  return typeof body === 'string' ? (JSON.parse(body) as WebPlace[]) : body;
}
