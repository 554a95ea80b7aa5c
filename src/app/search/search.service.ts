import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { searchArtistsQuery } from 'app/api/documents/artists';
import { searchEventsQuery, searchRepeatEventsQuery } from 'app/api/documents/event-search';
import { searchInfluencersQuery, searchPlaceCollectionsQuery } from 'app/api/documents/influencers';
import { googlePlacesSearchQuery } from 'app/api/documents/place-search';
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
import { wholeCity } from 'app/location/nearest-city';
import { aMonthAgo, upcoming } from 'app/shared/event-dates/upcoming';
import { map } from 'rxjs';
import { answersInTime } from './answers-in-time';
import { type ResultPage, ResultPages } from './result-pages';
import { anyWordFilter, everyWordFilter, titleFilter } from './search-filters';
import { byTitle, ownCitiesFirst, severalWordsFirst } from './search-order';
import { eventWords, wordsOfName } from './search-words';
import type { FoundEvent, RecentSearch, ResultType, SearchResult, WebPlace } from './search.model';
import { type VenueSearch, VenueSearchService } from './venue-search.service';

const historyKey = 'recent-searches';
const historyLength = 6;
const anHour = 60 * 60 * 1000;

type Marker = string | null;
type EventMarkers = [dated: Marker, repeating: Marker];

const venueSearch: VenueSearch = {
  fields: ['city', 'area', 'description', 'summary', 'tags', 'title', 'cuisines', 'categories'],
  pageSize: 10,
  fillsUp: true,
};

/**
 * The fields in which events are searched. `ownFields` describe the event itself; `eventFields` also contain its
 * location.
 */
const ownFields = ['title', 'categories'];
const eventFields = [...ownFields, 'city', 'area'];

/**
 * Searches everything in the app for a text: venues, events, artists, lists and influencers. Also finds places with the
 * external map service. The last results are kept while the app runs, so that the search page can show them as soon as
 * it opens.
 */
@Injectable({ providedIn: 'root' })
export class SearchService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly analytics = inject(AnalyticsService);
  private readonly logger = inject(LoggerService);
  private readonly venues = inject(VenueSearchService);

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

  private searchedIn: string | null | undefined;
  private searchedAt = 0;

  /** The city whose results come first. For "Around me", this is the nearest city. */
  activeCity(): string | null | undefined {
    return wholeCity(this.store.getObject('city'), this.store.getList('cities')?.items);
  }

  /** Whether the last results are for another city, or so old that events may be over. */
  isStale(): boolean {
    return this.searchedIn !== this.activeCity() || Date.now() - this.searchedAt > anHour;
  }

  /** Runs all searches at once. Loads the first page of each or, with `nextPages`, the page after the loaded ones. */
  async search(term: string, nextPages = false) {
    if (term && !nextPages) this.analytics.trackEvent('Search Term', { query: term });
    const city = this.activeCity();

    const run = <M, Answer>({ nextToken }: { nextToken?: M }, search: (marker?: M) => Promise<Answer>) => {
      if (!nextPages) return search();
      return nextToken ? search(nextToken) : null;
    };
    const answers = await Promise.all([
      run(this.events, (markers) => this.searchAllEvents(term, markers)),
      run(this.places, (marker) => this.searchPlaces(term, marker)),
      run(this.artists, (marker) => this.searchArtists(term, marker)),
      run(this.lists, (marker) => this.searchLists(term, marker)),
      run(this.influencers, (marker) => this.searchInfluencers(term, marker)),
      this.searchFromQuery(term),
    ]);
    if (!isFailure(answers[1])) {
      this.searchedIn = city;
      this.searchedAt = Date.now();
    }
    return answers;
  }

  searchAllEvents(term: string, markers?: EventMarkers) {
    return this.events.show(this.findEvents(term, markers), !!markers);
  }

  searchEvents(term: string, nextToken?: Marker): Promise<PagedList<FoundEvent>> {
    return this.findDatedEvents(everyWordFilter(eventWords(term), eventFields), 'dateTime', nextToken);
  }

  searchRepeatEvents(term: string, nextToken?: Marker): Promise<PagedList<FoundEvent>> {
    return this.findRepeatEvents(everyWordFilter(eventWords(term), eventFields), nextToken);
  }

  /** Searches venues. With `nextToken`, the search continues with its original term, and `term` is ignored. */
  searchPlaces(term: string, nextToken?: Marker) {
    const page = nextToken ? this.venues.findNext(venueSearch, nextToken) : this.findVenues(term);
    return this.places.show(page, !!nextToken);
  }

  searchArtists(term: string, nextToken?: Marker) {
    const variables = { filter: titleFilter(term), limit: 10, nextToken };
    return this.artists.show(inOrderOfTitles(this.ask(searchArtistsQuery, variables), term), !!nextToken);
  }

  searchLists(term: string, nextToken?: Marker) {
    const variables = { filter: { ...titleFilter(term), isPublic: { eq: 'true' } }, limit: 10, nextToken };
    const lists = inOrderOfTitles(this.ask(searchPlaceCollectionsQuery, variables), term);
    const formatted = lists.then((page) => (isFailure(page) || !page ? page : formatLists(page)));
    return this.lists.show(formatted, !!nextToken);
  }

  searchInfluencers(term: string, nextToken?: Marker) {
    const query = term.replace(/^@/, ''); // users often type handles with "@"
    const input = { filter: { query }, limit: 15, sort: { field: 'id', direction: 'desc' }, nextToken };
    return this.influencers.show(this.ask(searchInfluencersQuery, { input }), !!nextToken);
  }

  /** Finds places anywhere in the world with the external map service. */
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

  /** Makes a place from the external map service the active city, so that the app searches around this place. */
  goToGoogleItem({ name, geometry: { location } }: WebPlace): void {
    const city: WebPlaceCity = {
      title: name,
      isFromGoogle: true,
      location: { lat: location.lat, lon: location.lng },
    };
    this.store.setObject('city', city);
  }

  private findVenues(term: string) {
    const city = this.activeCity();
    return this.venues.findFirst(venueSearch, term, city ? [city] : []);
  }

  /**
   * Finds a page of events: first one-time events by date, then repeating events. The first page prefers events in the
   * active city.
   */
  private async findEvents(term: string, markers?: EventMarkers) {
    const city = markers ? null : this.activeCity();
    const inCity = city ? { city: { eq: city } } : {};
    const wholeName = { ...everyWordFilter(wordsOfName(term), ownFields), ...inCity };
    const anyWord = { ...anyWordFilter(eventWords(term), ownFields), ...inCity };
    const [dated, repeating, named, datedInCity, repeatingInCity] = await answersInTime([
      markers?.[0] === null ? null : this.searchEvents(term, markers?.[0]),
      markers?.[1] === null ? null : this.searchRepeatEvents(term, markers?.[1]),
      term && !markers ? this.findDatedEvents(wholeName, 'endDate') : null,
      city ? this.findDatedEvents(anyWord, 'dateTime') : null,
      city ? this.findRepeatEvents(anyWord) : null,
    ]);
    const itemsOf = (pages: (PagedList<FoundEvent> | null)[]) => pages.flatMap((page) => page?.items ?? []);
    const items = [...soonestFirst(itemsOf([named, datedInCity, dated])), ...itemsOf([repeatingInCity, repeating])];
    const nextToken: EventMarkers = [dated?.nextToken ?? null, repeating?.nextToken ?? null];
    if (markers) return { items, nextToken };
    return { items: ownCitiesFirst(severalWordsFirst(items, term), term, city ? [city] : []), nextToken };
  }

  private async findRepeatEvents(filter: object, nextToken?: Marker): Promise<PagedList<FoundEvent>> {
    const page = await this.ask(searchRepeatEventsQuery, { filter, limit: 10, nextToken });
    return isFailure(page) ? nothing : page;
  }

  /**
   * Finds one-time events that are on now or begin soon. If many have begun, `latestBy` selects those that began last
   * (`'dateTime'`) or that end last (`'endDate'`). Each of the two finds events that the other misses.
   */
  private async findDatedEvents(
    filter: object,
    latestBy: 'dateTime' | 'endDate',
    nextToken?: Marker,
  ): Promise<PagedList<FoundEvent>> {
    const now = Date.now();
    const ask = async (dateTime: object, sort: object, limit: number) =>
      orNull(await this.ask(searchEventsQuery, { filter: { ...filter, dateTime }, sort, limit, nextToken }));
    // Events that began in the last month may still be on. `upcoming` removes those that are over.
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

/** Sorts a page by how well titles match the term, since only the first results are visible at once. */
async function inOrderOfTitles<T extends { title?: string | null }>(
  request: Promise<PagedList<T> | ErrorType>,
  term: string,
) {
  const page = await request;
  return isFailure(page) || !page ? page : { ...page, items: byTitle(page.items, term) };
}

function soonestFirst(events: FoundEvent[]): FoundEvent[] {
  const now = Date.now();
  const away = ({ dateTime }: FoundEvent) => Math.abs((dateTime ?? 0) - now);
  return events.toSorted((one, other) => away(one) - away(other));
}

function readWebPlaces(answer: string): WebPlace[] {
  const { statusCode, body } = JSON.parse(answer) as { statusCode: number; body: string | WebPlace[] };
  if (statusCode !== 200) return [];
  return typeof body === 'string' ? (JSON.parse(body) as WebPlace[]) : body;
}
