import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { searchVenuesQuery } from 'app/api/documents/venues';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import { activeTitlesFilter, byTitle, isTitle, venuesFilter } from 'app/search/search-filters';
import { pagesOf } from 'app/shared/lists/pages-of';

type Page = PagedList<Entity>;

/** Where a page begins: among the venues in certain cities, or among all. */
interface Start {
  cities?: string[];
  nextToken: string | null;
}

const searchedFields = ['city', 'area', 'title', 'cuisines', 'dietryOptions', 'categories'];

/** Finds venues for a list. */
@Injectable({ providedIn: 'root' })
export class VenueSearchService extends ApiService {
  /**
   * Active venues that every word of the text fits: first those with that very name, then those in the cities, then all,
   * which brings some of them once more.
   */
  find(text: string, cities: string[]) {
    return pagesOf((token) =>
      token
        ? this.read(text, JSON.parse(token) as Start)
        : this.readFirst(text, { cities: cities.length ? cities : undefined, nextToken: null }),
    );
  }

  private async readFirst(text: string, start: Start): Promise<Page | ErrorType> {
    const [named, page] = await Promise.all([this.search(activeTitlesFilter(text)), this.read(text, start)]);
    if (isFailure(named) || isFailure(page)) return page;
    return { ...page, items: byTitle([...page.items, ...named.items.filter((venue) => isTitle(text, venue))], text) };
  }

  private async read(text: string, { cities, nextToken }: Start): Promise<Page | ErrorType> {
    const { and, status } = venuesFilter(text, searchedFields);
    const inCities = cities ? [{ or: cities.map((city) => ({ city: { eq: city } })) }] : [];
    const page = await this.search({ and: [...and, ...inCities], status }, nextToken);
    if (isFailure(page)) return page;
    const isLast = !page.nextToken && !cities;
    const next: Start = { cities: page.nextToken ? cities : undefined, nextToken: page.nextToken };
    if (!page.items.length && !isLast) return this.read(text, next);
    return { ...page, nextToken: isLast ? null : JSON.stringify(next) };
  }

  private search(filter: object, nextToken: string | null = null): Promise<Page | ErrorType> {
    return this.ask(searchVenuesQuery, { filter, sort: {}, limit: 30, nextToken });
  }
}
