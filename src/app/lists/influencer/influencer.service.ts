import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getInfluencerQuery, searchPlaceCollectionsQuery } from 'app/api/documents/influencers';
import { getListQuery } from 'app/api/documents/lists';
import { RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import type { PlaceCollectionEntity } from 'app/api/models/place-collection';
import type { User } from 'app/api/models/user';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { type DisplayedList, formatList, formatLists } from 'app/core/utils/helpers/lists';
import { UsageService } from 'app/core/utils/usage.service';

const pageSize = 15;

/** Public lists and who makes them. */
@Injectable({ providedIn: 'root' })
export class InfluencerService extends ApiService {
  private readonly analytics = inject(AnalyticsService);
  private readonly usage = inject(UsageService);

  /** Null when there is no such user. */
  getInfluencer(id: string): Promise<User | null | ErrorType> {
    return this.ask(getInfluencerQuery, { id }, 'guest');
  }

  /** A page of the influencer's public lists, without those that hold no place. */
  async getUserLists(userId: string, nextToken?: string | null): Promise<PagedList<DisplayedList> | ErrorType> {
    const filter = {
      isPublic: { eq: 'true' },
      userId: { eq: userId },
      status: { ne: RecordStatus.DELETED },
    };
    const variables = { filter, limit: pageSize, nextToken };
    const page = await this.ask(searchPlaceCollectionsQuery, variables, 'guest');
    if (isFailure(page)) return page;
    return { ...page, items: formatLists(page).items.filter(({ venueCount }) => venueCount) };
  }

  /**
   * A list as others see it, whose places count as seen, though not again for the same visit. Null when there is none,
   * or it was deleted.
   */
  async getListById(id: string, isAgain = false): Promise<DisplayedList | null | ErrorType> {
    const list = await this.ask(getListQuery, { id }, 'guest');
    if (isFailure(list)) return list;
    if (!list || list.status === RecordStatus.DELETED) return null;
    const shown = formatList(list);
    if (!isAgain) this.addPlacesImpressionsFromCollection(shown.collectionLink?.items ?? []);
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
