import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getInfluencerQuery, searchPlaceCollectionsQuery } from 'app/api/documents/influencers';
import { getListQuery } from 'app/api/documents/lists';
import { RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { PlaceCollectionEntity } from 'app/api/models/place-collection';
import type { User } from 'app/api/models/user';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { UsageService } from 'app/core/utils/usage.service';
import { type DisplayedList, formatList, formatLists } from 'app/core/utils/helpers/lists';

const pageSize = 15;

/** Public lists and who makes them. Each page has a service of its own, which holds what that page shows. */
@Injectable()
export class InfluencerService extends ApiService {
  private readonly analytics = inject(AnalyticsService);
  private readonly usage = inject(UsageService);

  /** The influencer's public lists that hold a place; null until the first page has come. */
  readonly lists = signal<DisplayedList[] | null>(null);
  /** Where the next page of lists begins; null at their end. */
  readonly nextToken = signal<string | null>(null);
  /** Why the latest page of lists hasn't come. */
  readonly failure = signal<ErrorType | null>(null);

  private isReading = false;

  /** Null when there is no such user. */
  getInfluencer(id: string): Promise<User | null | ErrorType> {
    return this.ask(getInfluencerQuery, { id }, 'guest');
  }

  /** Reads on in an influencer's lists, one page at a time: the first one, then those after it. */
  async getUserLists(userId: string): Promise<void> {
    const isAtEnd = this.lists() && !this.nextToken();
    if (this.isReading || isAtEnd) return;
    this.isReading = true;
    this.failure.set(null);
    const filter = {
      isPublic: { eq: 'true' },
      userId: { eq: userId },
      status: { ne: RecordStatus.DELETED },
    };
    const variables = { filter, limit: pageSize, nextToken: this.nextToken() };
    const page = await this.ask(searchPlaceCollectionsQuery, variables, 'guest');
    this.isReading = false;
    if (isFailure(page)) return this.failure.set(page);
    const lists = formatLists(page).items.filter(({ venueCount }) => venueCount);
    this.lists.update((before) => [...(before ?? []), ...lists]);
    this.nextToken.set(page.nextToken);
  }

  /** A list as others see it, whose places count as seen. Null when there is none, or it was deleted. */
  async getListById(id: string): Promise<DisplayedList | null | ErrorType> {
    const list = await this.ask(getListQuery, { id }, 'guest');
    if (isFailure(list)) return list;
    if (!list || list.status === RecordStatus.DELETED) return null;
    const shown = formatList(list);
    this.addPlacesImpressionsFromCollection(shown.collectionLink?.items ?? []);
    return shown;
  }

  private addPlacesImpressionsFromCollection(places: PlaceCollectionEntity[]): void {
    for (const { entity } of places) {
      if (!entity) continue;
      this.usage.addVenueCount(entity, 'impressions');
      this.usage.addVenueCount(entity, 'seen');
      this.analytics.trackEvent('Venue Impression', { venue: entity.title });
    }
  }
}
