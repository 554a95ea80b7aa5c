import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { publisherEventsQuery, publisherRepeatEventsQuery } from 'app/api/documents/event-lists';
import { promoterProfileQuery } from 'app/api/documents/publishers';
import { RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { PagedList } from 'app/api/models/paged-list';
import type { Publisher } from 'app/api/models/publisher';
import { StoreService } from 'app/core/store/store.service';
import { UsageService } from 'app/core/utils/usage.service';
import { cardImages } from 'app/events/list/card-images';
import { CategoriesService } from 'app/search/categories/categories.service';
import { aMonthAgo, withUpcoming } from 'app/shared/event-dates/upcoming';
import { fillProgramme } from 'app/venue/programme/fill-programme';

const active = { eq: RecordStatus.ACTIVE };

/** Loads promoters with their events and reviews. */
@Injectable({ providedIn: 'root' })
export class PromoterService extends ApiService {
  private readonly categories = inject(CategoriesService);
  private readonly usage = inject(UsageService);
  private readonly store = inject(StoreService);

  /**
   * Loads a promoter for their page. Unless `isAgain` is set, also counts a view of the page. Returns null if the
   * promoter doesn't exist.
   */
  async fetchPromoter(id: string, isAgain = false): Promise<Publisher | null | ErrorType> {
    const answer = await this.getPromoter(id);
    if (isFailure(answer) || !answer) return answer;
    const found = await withUpcoming(answer, (nextToken) => this.getPromoter(id, publisherEventsQuery, { nextToken }));
    const reviews = found.reviews?.items.filter(({ status }) => status === RecordStatus.ACTIVE) ?? [];
    const promoter = { ...found, reviews: { items: reviews, nextToken: null } };
    this.store.setObject('currentPromoter', promoter);
    if (!isAgain) this.usage.addCount(id, id, 'PUBLISHER', 'views', 'promoter', 1);
    return promoter;
  }

  /**
   * Loads events into the store list `promoterEvents`. With `nextToken`, adds the next page to the list. Resolves to
   * null, or to the failure.
   */
  getPromoterEvents(id: string, nextToken?: string | null): Promise<ErrorType | null> {
    const promoter = this.getPromoter(id, publisherEventsQuery, { nextToken });
    return fillProgramme(this.store, 'promoterEvents', nextToken, promoter, ({ events }) => events);
  }

  /** Like `getPromoterEvents`, but for repeating events and the store list `promoterRepeatEvents`. */
  getUpcomingRepeatEvents(id: string, nextToken?: string | null): Promise<ErrorType | null> {
    const promoter = this.read(publisherRepeatEventsQuery, { id, status: active, nextToken });
    return fillProgramme(this.store, 'promoterRepeatEvents', nextToken, promoter, ({ repeatEvents }) => repeatEvents);
  }

  /**
   * Loads the promoter with a page of events, the earliest first. Includes events that began in the last month, so some
   * may be over.
   */
  private getPromoter(
    id: string,
    query = promoterProfileQuery,
    page?: { nextToken?: string | null },
  ): Promise<Publisher | null | ErrorType> {
    const dateTime = { ge: aMonthAgo() };
    const variables = { id, dateTime, filter: { status: active }, sortDirection: 'ASC', ...page };
    return this.read(query, variables);
  }

  private async read(query: string, variables: object): Promise<Publisher | null | ErrorType> {
    const [promoter] = await Promise.all([
      this.ask<Publisher | null>(query, variables, 'guest'),
      // Events without a picture show their category's picture. If the app starts on this page, the categories aren't
      // loaded yet.
      this.categories.getCategories(),
    ]);
    if (isFailure(promoter) || !promoter) return promoter;
    const { events, repeatEvents } = promoter;
    return {
      ...promoter,
      events: this.cleanEventDataForList(events),
      repeatEvents: this.cleanEventDataForList(repeatEvents),
    };
  }

  /** Adds to each event the pictures that its card may show. */
  private cleanEventDataForList(page: PagedList<AnyEvent> | null | undefined) {
    if (!page) return page;
    const categoryImage = (title: string) => this.categories.getCategoryImage(title);
    return { ...page, items: page.items.map((event) => ({ ...event, cardImages: cardImages(event, categoryImage) })) };
  }
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    currentPromoter: Publisher;
  }
}
