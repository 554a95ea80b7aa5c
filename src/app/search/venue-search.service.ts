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
  /** Where the words may stand. */
  fields: string[];
  pageSize: number;
  /** Whether the first page brings venues of other cities, too, and not only when there are no others. */
  fillsUp?: boolean;
}

/** Where a page begins: among the venues of some cities, or among all. */
interface Start {
  term: string;
  cities?: string[];
  nextToken?: string | null;
}

interface Found {
  items: Entity[];
  next?: Start;
}

/** So many venues are in sight before the user asks for more. */
const inSight = 4;

/** Finds active venues by what is typed. */
@Injectable({ providedIn: 'root' })
export class VenueSearchService extends ApiService {
  /**
   * Who types the name of a venue finds it on top, however many others hold its words somewhere. Then come the venues of
   * the cities, page after page, and all others last. A later page may bring some once more.
   */
  async findFirst(search: VenueSearch, term: string, cities: string[]): Promise<PagedList<Entity> | ErrorType> {
    const everywhere = search.fillsUp || !cities.length ? this.read(search, { term }) : null;
    const inCities = cities.length ? this.read(search, { term, cities }) : null;
    // Every "the" of a name has to be there.
    const filter = everyWordFilter(wordsOfName(term), ['title']);
    const [ofAll, ofCities, named] = await answersInTime<[Found, Found, Found]>([
      everywhere,
      inCities,
      term ? this.ask(searchVenuesQuery, { filter, sort: {}, limit: 30 }) : null,
    ]);
    const found = [named, ofCities, ofAll].flatMap((page) => page?.items ?? []);
    // A failure is told at once: on a dead line a further request would double the wait.
    if (!found.length) return pageOf(await (everywhere ?? (ofCities ? this.read(search, { term }) : inCities!)));

    // "Sushi Sea Point" means that area, and no seafood at another "point".
    const inArea = found.filter(({ area }) => area && containsName(term, area));
    const items = ownCitiesFirst(byTitle([...inArea, ...found], term), term, cities);
    const elsewhere = ofAll ? ofAll.next : { term };
    const next = ofCities ? ofCities.next : { term, cities };
    if (!elsewhere || !next?.cities?.length) return pageOf({ items, next: elsewhere });
    // The cities have more. As long as nothing of theirs is there, others fill the screen, but go no further.
    const others = ofCities ? 0 : inSight;
    const first = items.filter((venue, i) => i < others || isTitle(term, venue) || isInCities(venue, cities));
    return pageOf({ items: first, next });
  }

  /** The page after one that the same kind of search has found. */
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
