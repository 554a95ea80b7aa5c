import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { eventListSearchQuery, repeatEventListSearchQuery } from 'app/api/documents/event-search';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { PagedList } from 'app/api/models/paged-list';
import type { EventFilter, SearchRepeatEventsInput } from 'app/api/models/search-inputs';
import { tryThreeTimes, waitFor } from 'app/api/retries';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { UsageService } from 'app/core/utils/usage.service';
import { NearestCityService } from 'app/location/nearest-city.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import { searchedCategories } from 'app/search/places/place-filter';
import { whenIs } from 'app/shared/event-dates/when-is';
import type { ListedEvent } from '../listed-event';
import { mapTicketAvailability } from '../ticket-availability';
import { begunEventsSearch, begunOrders, isOnFrom, withBegunEvents } from './begun-events';
import { cardImages } from './card-images';
import type { DateWindow } from './date-window';

export interface EventSearchFilter extends EventFilter, Partial<Pick<DateWindow, 'firstDay' | 'daysOfWeek'>> {
  subCategories?: string[] | null;
  price?: string | null;
}

type Answer = PagedList<AnyEvent> | ErrorType | null;

/**
 * The backend's token for the next page of a search. An empty string loads the first page; null means that no page is
 * left.
 */
type Token = string | null;

const pageSize = 20;
/**
 * In milliseconds. Events that have already begun are loaded by a separate search, and belong at the top of the list.
 * The first page of the list waits for them no longer than this.
 */
const longestWaitForBegun = 500;
/**
 * In milliseconds. Cards that have been visible for longer than this don't move any more, since the user may be about
 * to tap a card.
 */
const glance = 300;
const rowsInSight = 2;

/** Searches for the events in the events tab, both those with a date and repeating ones. */
@Injectable({ providedIn: 'root' })
export class EventMainService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly usage = inject(UsageService);
  private readonly analytics = inject(AnalyticsService);
  private readonly logger = inject(LoggerService);
  private readonly categories = inject(CategoriesService);
  private readonly nearestCity = inject(NearestCityService);

  /** Identifies the latest search. Late responses to earlier searches are ignored. */
  private newest?: object;

  /**
   * Loads a page of events into the store list `events`, and returns it. Returns undefined if the app searches in
   * another city instead. `firstRow` returns the index of the first visible row.
   */
  async searchEvents(
    filter: EventSearchFilter,
    nextToken?: string | null,
    firstRow = () => 0,
  ): Promise<PagedList<ListedEvent> | ErrorType | undefined> {
    if (!nextToken) {
      this.newest = {};
      this.store.setList('events', null);
    }
    const search = this.newest;
    const city = this.store.getObject('city');
    try {
      const finding = this.findPage(filter, nextToken ? (JSON.parse(nextToken) as Token[]) : ['', '']);
      const findingBegun = nextToken ? [] : begunOrders.map((order) => this.findBegunEvents(filter, order));
      const page = await finding;
      if (isFailure(page) || this.newest !== search) return page;
      await Promise.race([Promise.all(findingBegun), waitFor(longestWaitForBegun)]);
      const isEmpty = !page.items.length && !this.store.getList('events');
      const hasNone = isEmpty && !(await Promise.all(findingBegun)).flat().length;
      if (this.newest !== search) return page;
      // If nothing was found around the user, try to switch to the nearest city, which starts another search.
      if (hasNone && this.nearestCity.moveToNearestCity(filter, city)) return undefined;
      this.store.addItemsToList('events', page);
      this.addEventsImpressions(page.items);
      const shownAt = Date.now();
      for (const finding of findingBegun) {
        void finding.then((begun) => {
          // If the user has already seen the list, insert the events that have already begun below the visible rows.
          const isSeen = Date.now() - shownAt > glance;
          if (this.newest === search) this.showBegunEvents(begun, filter, isSeen ? firstRow() + rowsInSight : 0);
        });
      }
      return page;
    } catch (error) {
      this.logger.error(error, 'searchEvents Events main service error');
      return ErrorType.ERROR;
    }
  }

  /** Whether the search for events with a date succeeds. Doesn't change the list. */
  async findsDated(filter: EventSearchFilter): Promise<boolean> {
    return !isFailure(await this.searchForEvents(filter, ''));
  }

  /** Adds the pictures and the ticket availability that event cards show. */
  cleanDataForList(events: AnyEvent[]): ListedEvent[] {
    return events.map((event) => {
      const images = cardImages(event, (title) => this.categories.getCategoryImage(title));
      return { ...mapTicketAvailability(event), ...(images.length && { cardImages: images }) };
    });
  }

  /**
   * Loads the next page of events with a date and of repeating events. If one of the two requests fails, returns the
   * other's events. The failed request is repeated with the next page.
   */
  private async findPage(
    filter: EventSearchFilter,
    [datedToken, repeatToken]: Token[],
  ): Promise<PagedList<ListedEvent> | ErrorType> {
    const [found, repeating] = await Promise.all([
      datedToken === null ? null : this.searchForEvents(filter, datedToken),
      repeatToken === null ? null : this.searchForRepeatEvents(filter, repeatToken),
    ]);
    // Tonight's events come first. If only their search has failed, the connection works: repeat it before the list
    // appears.
    const isLost = datedToken === '' && isFailure(found) && !isFailure(repeating);
    const dated = isLost ? await this.searchForEvents(filter, datedToken) : found;
    const items = [...itemsOf(dated), ...itemsOf(repeating).filter((event) => isWithin(event, filter.end))];
    const failure = [dated, repeating].find(isFailure);
    if (failure && !items.length) return failure;
    // If the first events with a date failed to load, return the error, so that the user can load the whole list again.
    // Loaded with the next page, tonight's events would be below the repeating ones, where users don't look for them.
    const error = datedToken === '' && isFailure(dated) ? dated : undefined;
    const tokens = [error ? null : tokenAfter(dated, datedToken), tokenAfter(repeating, repeatToken)];
    const hasMore = tokens.some((token) => token !== null);
    if (hasMore && !items.length) return this.findPage(filter, tokens);
    const nextToken = hasMore ? JSON.stringify(tokens) : null;
    return { items: this.cleanDataForList(items), nextToken, error };
  }

  private async searchForEvents(filter: EventSearchFilter, nextToken: string): Promise<Answer> {
    const sort = { field: 'dateTime', direction: 'asc' } as const;
    const input = { filter: searched(filter), sort, limit: pageSize, nextToken: nextToken || null };
    return untilShort(await this.ask(eventListSearchQuery, { input }));
  }

  private async searchForRepeatEvents(filter: EventSearchFilter, nextToken: string): Promise<Answer> {
    const input: SearchRepeatEventsInput = {
      filter: { ...searched(filter), start: null, end: null, daysOfWeek: filter.daysOfWeek ?? [] },
      limit: pageSize,
      nextToken: nextToken || null,
    };
    return untilShort(await this.ask(repeatEventListSearchQuery, { input }));
  }

  /**
   * Events that began before the start of the search and are still on. If the request fails, returns no events, since
   * the list can do without them.
   */
  private async findBegunEvents(
    filter: EventSearchFilter,
    order: (typeof begunOrders)[number],
    nextToken: string | null = null,
  ): Promise<AnyEvent[]> {
    if (!filter.start) return [];
    const input = begunEventsSearch(searched(filter), order, nextToken);
    const page = orNull(await tryThreeTimes(() => this.ask(eventListSearchQuery, { input })));
    await zonesKnown();
    const found = page?.items.filter((event) => isOnFrom(filter.firstDay, event)) ?? [];
    const hasMore = !!page?.nextToken && !!found.length && found.length === page.items.length;
    return hasMore ? [...found, ...(await this.findBegunEvents(filter, order, page.nextToken))] : found;
  }

  private showBegunEvents(found: AnyEvent[], { firstDay }: EventSearchFilter, fixed: number): void {
    const list = this.store.getList('events');
    const isShown = (event: AnyEvent) => list?.items.some(({ id }) => id === event.id);
    const events = this.cleanDataForList(found.filter((event) => !isShown(event)));
    if (!events.length || !list) return;
    this.store.setList('events', { ...list, items: withBegunEvents(list.items, events, firstDay, fixed) });
    this.addEventsImpressions(events);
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

const tokenAfter = (answer: Answer, token: Token) => (isFailure(answer) ? token : (answer?.nextToken ?? null));

/**
 * If a page isn't full, it is the last one: removes the token for the next page, so that the app doesn't request it.
 */
const untilShort = (answer: Answer): Answer =>
  isFailure(answer) || !answer || answer.items.length >= pageSize ? answer : { ...answer, nextToken: null };

/**
 * Whether a repeating event takes place before `end`. The app has to check this, because the backend's search doesn't.
 */
function isWithin(event: AnyEvent, end?: string | null): boolean {
  if (!end) return true;
  const when = whenIs(event);
  // If the next date is unknown, leave out events without fixed weekdays (-1).
  return when ? when.start < new Date(end) : !event.daysOfWeek?.includes(-1);
}
