import { Injectable, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ApiService } from 'app/api/api.service';
import { listPublicListsQuery, searchInfluencersQuery } from 'app/api/documents/influencers';
import { RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import type { PlaceCollection } from 'app/api/models/place-collection';
import type { User } from 'app/api/models/user';
import { asNow } from 'app/auth/as-now';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { type DisplayedList, formatLists } from 'app/core/utils/helpers/lists';
import { shuffle } from 'app/core/utils/helpers/random';
import { isAroundMe } from 'app/location/city.model';
import { ResultPages } from 'app/search/result-pages';

declare module 'app/core/store/slots' {
  interface ListSlots {
    'zelkfluencer-lists': DisplayedList;
  }
}

/** The text to search for, and the token of the page to load. */
export interface InfluencerSearch {
  query?: string;
  nextToken?: string;
}

/** Loads the public lists of all users, and the influencers. Caches both in memory until the app is closed. */
@Injectable({ providedIn: 'root' })
export class InfluencerFeedService extends ApiService {
  private readonly store = inject(StoreService);

  private readonly everybody = new ResultPages<User, InfluencerSearch | null>();
  private readonly matches = new ResultPages<User, InfluencerSearch | null>();

  private readonly user = slot(this.store.object$('currentUser'));
  private readonly listPage = slot(this.store.list$('zelkfluencer-lists'));

  readonly lists = computed(() => {
    const page = this.listPage();
    return page && { ...page, items: page.items.map((list) => ({ ...list, user: asNow(list.user, this.user()) })) };
  });
  /** The influencers who have lists; null until the first page has loaded. */
  readonly zelkfluencers = this.shown(this.everybody);
  /** The influencers found by the latest search; null without a search. */
  readonly found = this.shown(this.matches);

  /**
   * Loads a page of influencers. With a `query`, the influencers who match it go into `found`; without one, all
   * influencers go into `zelkfluencers`. Returns the error if the request fails, otherwise null.
   */
  async getInfluencers({ query, nextToken }: InfluencerSearch = {}): Promise<ErrorType | null> {
    const page = this.readInfluencers({ query, nextToken });
    const answer = await (query ? this.matches : this.everybody).show(page, !!nextToken);
    return isFailure(answer) ? answer : null;
  }

  clearSearch(): void {
    this.matches.clear();
  }

  /** Loads the first or the next page of public lists into `lists`. Returns all lists loaded so far, or the error. */
  async searchLists(nextToken?: string | null): Promise<PagedList<DisplayedList> | ErrorType | null> {
    const answer = await this.readLists(nextToken);
    if (isFailure(answer)) return answer;
    const shown = this.lists();
    // Ignore a second response for the same page. It was requested twice if the user has left the feed and come back.
    if (nextToken ? shown?.nextToken !== nextToken : shown) return shown;
    const page = formatLists(answer);
    if (nextToken) return this.store.addItemsToList('zelkfluencer-lists', page);
    const items = isAroundMe(this.store.getObject('city')) ? page.items : shuffle(page.items);
    return this.store.setList('zelkfluencer-lists', { ...page, items });
  }

  private shown(people: ResultPages<User, InfluencerSearch | null>) {
    const latest = toSignal(people.page$, { requireSync: true });
    return computed(() => {
      const page = latest();
      return page && { ...page, items: page.items.map((person) => asNow(person, this.user())) };
    });
  }

  private async readInfluencers({ query, nextToken }: InfluencerSearch) {
    const input = { filter: query ? { query } : null, limit: 40, sort: { field: 'id', direction: 'desc' }, nextToken };
    const page = await this.ask(searchInfluencersQuery, { input });
    if (isFailure(page)) return page;
    return {
      items: query ? page.items : page.items.filter(({ lists }) => lists?.items.length),
      nextToken: page.nextToken ? { query, nextToken: page.nextToken } : null,
    };
  }

  private async readLists(nextToken?: string | null): Promise<PagedList<PlaceCollection> | ErrorType> {
    const filter = { status: { ne: RecordStatus.DELETED } };
    const variables = { isPublic: 'true', filter, limit: 10, nextToken, sortDirection: 'DESC' };
    const page = await this.ask(listPublicListsQuery, variables);
    // The backend removes deleted lists from a page before returning it. So a page can be empty although more pages
    // follow.
    const isEmptied = !isFailure(page) && !page.items.length && page.nextToken;
    return isEmptied ? this.readLists(page.nextToken) : page;
  }
}
