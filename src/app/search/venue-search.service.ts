import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { searchVenuesQuery } from 'app/api/documents/venues';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import { answersInTime } from './answers-in-time';
import { everyWordFilter } from './search-filters';
import { byTitle, isInCities, ownCitiesFirst } from './search-order';
import { containsName, isTitle, distinctiveWords, wordsOfName } from './search-words';

export interface VenueSearch {
  /** The fields of a venue that are searched for the typed words. */
  fields: string[];
  pageSize: number;
  /** Whether venues of other cities fill up the first page if the given cities have only a few. */
  fillsUp?: boolean;
}

/**
 * The data in the token of a page: the term, and the cities to search in. Without `cities`, the search covers all
 * cities.
 */
interface Start {
  term: string;
  cities?: string[];
  nextToken?: string | null;
}

interface Found {
  items: Entity[];
  next?: Start;
}

/** The number of venues that are visible before the user asks for more. */
const inSight = 4;

/** Finds active venues for the text that the user has typed. */
@Injectable({ providedIn: 'root' })
export class VenueSearchService extends ApiService {
  /**
   * Finds the first page. Over all pages, the venue whose name was typed comes first, then the venues of the given
   * cities, then all others. Later pages may repeat some venues.
   */
  async findFirst(search: VenueSearch, term: string, cities: string[]): Promise<PagedList<Entity> | ErrorType> {
    const everywhere = search.fillsUp || !cities.length ? this.read(search, { term }) : null;
    const inCities = cities.length ? this.read(search, { term, cities }) : null;
    // A match by name needs all words of the term, even "the".
    const filter = everyWordFilter(wordsOfName(term), ['title']);
    const [ofAll, ofCities, named] = await answersInTime<[Found, Found, Found]>([
      everywhere,
      inCities,
      term ? this.ask(searchVenuesQuery, { filter, sort: {}, limit: 30 }) : null,
    ]);
    const found = [named, ofCities, ofAll].flatMap((page) => page?.items ?? []);
    // Return a failure at once: without a connection, a further request would double the wait.
    if (!found.length) return pageOf(await (everywhere ?? (ofCities ? this.read(search, { term }) : inCities!)));

    // If the term contains the name of an area, prefer venues in this area: for "Sushi Sea Point", those in Sea Point.
    const inArea = found.filter(({ area }) => area && containsName(term, area));
    const items = ownCitiesFirst(byTitle([...inArea, ...found], term), term, cities);
    const elsewhere = ofAll ? ofAll.next : { term };
    const next = ofCities ? ofCities.next : { term, cities };
    if (!elsewhere || !next?.cities?.length) return pageOf({ items, next: elsewhere });
    // Show venues of other cities only after the last page of the given cities. Exception: if the first page of the
    // given cities is late or has failed, a few other venues fill the screen.
    const others = ofCities ? 0 : inSight;
    const first = items.filter((venue, i) => i < others || isTitle(term, venue) || isInCities(venue, cities));
    return pageOf({ items: first, next });
  }

  /** Loads the page for a `nextToken` from an earlier page of the same search. */
  async findNext(search: VenueSearch, nextToken: string): Promise<PagedList<Entity> | ErrorType> {
    let page = await this.read(search, JSON.parse(nextToken) as Start);
    while (!isFailure(page) && !page.items.length && page.next) page = await this.read(search, page.next);
    return pageOf(page);
  }

  private async read({ fields, pageSize }: VenueSearch, start: Start): Promise<Found | ErrorType> {
    const { term, cities, nextToken } = start;
    const filter = everyWordFilter(distinctiveWords(term), fields, cities);
    const page = await this.ask(searchVenuesQuery, { filter, sort: {}, limit: pageSize, nextToken });
    if (isFailure(page)) return page;
    return { items: page.items, next: page.nextToken ? { ...start, nextToken: page.nextToken } : cities && { term } };
  }
}

function pageOf(found: Found | ErrorType): PagedList<Entity> | ErrorType {
  return isFailure(found) ? found : { items: found.items, nextToken: found.next ? JSON.stringify(found.next) : null };
}
