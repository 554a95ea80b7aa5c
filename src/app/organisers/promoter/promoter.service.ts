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

/** A promoter with what they have on, and what people think of it. */
@Injectable({ providedIn: 'root' })
export class PromoterService extends ApiService {
  private readonly categories = inject(CategoriesService);
  private readonly usage = inject(UsageService);
  private readonly store = inject(StoreService);

  /** Reads a promoter for their page, and counts the visit once. Null when there is none any more. */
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

  /** Fills the store list `promoterEvents`; a page after the first is added to it. Answers with the failure, if any. */
  getPromoterEvents(id: string, nextToken?: string | null): Promise<ErrorType | null> {
    const promoter = this.getPromoter(id, publisherEventsQuery, { nextToken });
    return fillProgramme(this.store, 'promoterEvents', nextToken, promoter, ({ events }) => events);
  }

  /** As `getPromoterEvents`, with the store list `promoterRepeatEvents`. */
  getUpcomingRepeatEvents(id: string, nextToken?: string | null): Promise<ErrorType | null> {
    const promoter = this.read(publisherRepeatEventsQuery, { id, status: active, nextToken });
    return fillProgramme(this.store, 'promoterRepeatEvents', nextToken, promoter, ({ repeatEvents }) => repeatEvents);
  }

  /** The promoter with a page of events, the next one first; those of the last month may be over. */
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
      // Categories lend pictures to events, and the promoter may be the first thing that the app shows.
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
