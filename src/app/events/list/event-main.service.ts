import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { eventListSearchQuery, repeatEventListSearchQuery } from 'app/api/documents/event-search';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import type { EventFilter, SearchEventsInput, SearchRepeatEventsInput } from 'app/api/models/search-inputs';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { UsageService } from 'app/core/utils/usage.service';
import { NearestCityService } from 'app/location/nearest-city.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import { searchedCategories } from 'app/search/places/place-filter';
import type { AnyEvent } from '../any-event';
import { eventDate } from '../dates/event-date';
import type { ListedEvent } from '../listed-event';
import { mapTicketAvailability } from '../ticket-availability';
import { cardImages } from './card-images';
import { daysOfWeek } from './date-window';

export interface EventSearchFilter extends EventFilter {
  subCategories?: string[] | null;
  price?: string | null;
}

type Answer = PagedList<AnyEvent> | ErrorType | null;

/** Where a search goes on: at first with an empty text, and null at its end. */
type Token = string | null;

const pageSize = 20;

/** The search for dated and for repeating events behind the events tab. */
@Injectable({ providedIn: 'root' })
export class EventMainService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly usage = inject(UsageService);
  private readonly analytics = inject(AnalyticsService);
  private readonly logger = inject(LoggerService);
  private readonly categories = inject(CategoriesService);
  private readonly nearestCity = inject(NearestCityService);

  /** The newest first page: what belongs to an older one and answers late is not shown. */
  private newest?: object;

  /**
   * Writes a page of events into the store list `events`, the dated ones first. Without a token it is the first page
   * and replaces the list. Answers with nothing when it has led to another city.
   */
  async searchEvents(
    filter: EventSearchFilter,
    nextToken?: string | null,
  ): Promise<PagedList<ListedEvent> | ErrorType | undefined> {
    if (!nextToken) {
      this.newest = {};
      this.store.setList('events', null);
    }
    const search = this.newest;
    const city = this.store.getObject('city');
    try {
      const page = await this.findPage(filter, nextToken ? (JSON.parse(nextToken) as Token[]) : ['', '']);
      if (isFailure(page) || this.newest !== search) return page;
      const isEmpty = !page.items.length && !this.store.getList('events');
      if (isEmpty && this.nearestCity.moveToNearestCity(filter, city)) return undefined;
      this.store.addItemsToList('events', page);
      this.addEventsImpressions(page.items);
      return page;
    } catch (error) {
      this.logger.error(error, 'searchEvents Events main service error');
      return ErrorType.ERROR;
    }
  }

  /** Adds to each event what its card shows. */
  cleanDataForList(events: AnyEvent[]): ListedEvent[] {
    return events.map((event) => {
      const images = cardImages(event, (title) => this.categories.getCategoryImage(title));
      return { ...mapTicketAvailability(event), ...(images.length && { cardImages: images }) };
    });
  }

  /** Asks both searches that have more to give. One that fails goes on from the same place with the next page. */
  private async findPage(
    filter: EventSearchFilter,
    [datedToken, repeatToken]: Token[],
  ): Promise<PagedList<ListedEvent> | ErrorType> {
    const [dated, repeating] = await Promise.all([
      datedToken === null ? null : this.searchForEvents(filter, datedToken),
      repeatToken === null ? null : this.searchForRepeatEvents(filter, repeatToken),
    ]);
    const items = [...itemsOf(dated), ...itemsOf(repeating).filter((event) => isWithin(event, filter.end))];
    const failure = [dated, repeating].find(isFailure);
    if (failure && !items.length) return failure;
    const tokens = [tokenAfter(dated, datedToken), tokenAfter(repeating, repeatToken)];
    const hasMore = tokens.some((token) => token !== null);
    if (hasMore && !items.length) return this.findPage(filter, tokens);
    const nextToken = hasMore ? JSON.stringify(tokens) : null;
    return { items: this.cleanDataForList(items), nextToken };
  }

  private searchForEvents(filter: EventSearchFilter, nextToken: string): Promise<Answer> {
    const input: SearchEventsInput = {
      filter: searched(filter),
      sort: { field: 'dateTime', direction: 'asc' },
      limit: pageSize,
      nextToken: nextToken || null,
    };
    return this.ask(eventListSearchQuery, { input });
  }

  private searchForRepeatEvents(filter: EventSearchFilter, nextToken: string): Promise<Answer> {
    const input: SearchRepeatEventsInput = {
      filter: { ...searched(filter), start: null, end: null, daysOfWeek: daysOfWeek(filter) },
      limit: pageSize,
      nextToken: nextToken || null,
    };
    return this.ask(repeatEventListSearchQuery, { input });
  }

  private addEventsImpressions(events: ListedEvent[]): void {
    for (const event of events) {
      this.analytics.trackEvent('Event Impression', { event: event.id });
      this.usage.addEventCount(event, 'impressions');
    }
  }
}

function searched(filter: EventSearchFilter): EventFilter {
  const { start, end, city, area, closingTime, location, km } = filter;
  return { start, end, city, area, closingTime, location, km, categories: searchedCategories(filter) };
}

const itemsOf = (answer: Answer) => (isFailure(answer) ? [] : (answer?.items ?? []));

function tokenAfter(answer: Answer, token: Token): Token {
  if (isFailure(answer)) return token;
  return answer && answer.items.length >= pageSize ? answer.nextToken : null;
}

/** What takes place on a weekday may be over for this week, and of various dates the search tells none. */
function isWithin(event: AnyEvent, end?: string | null): boolean {
  if (!end) return true;
  const date = eventDate(event);
  return date ? date.start < new Date(end) : !event.daysOfWeek?.includes(-1);
}
