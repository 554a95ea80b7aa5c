import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getInfluencerQuery, searchPlaceCollectionsQuery } from 'app/api/documents/influencers';
import { getListQuery } from 'app/api/documents/lists';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import type { PlaceCollection, PlaceCollectionEntity } from 'app/api/models/place-collection';
import type { User } from 'app/api/models/user';
import { signedInUser } from 'app/auth/signed-in-user';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { firstNotNull } from 'app/core/first-not-null';
import { StoreService } from 'app/core/store/store.service';
import { type DisplayedList, formatList, formatLists } from 'app/core/utils/helpers/lists';
import { UsageService } from 'app/core/utils/usage.service';
import { isMemberOf, wasPublic } from '../own-list';

const pageSize = 15;

/** What strangers get in place of a list that has gone out of public. */
export const NO_LONGER_PUBLIC = 'NO_LONGER_PUBLIC';

/** Public lists and who makes them. */
@Injectable({ providedIn: 'root' })
export class InfluencerService extends ApiService {
  private readonly analytics = inject(AnalyticsService);
  private readonly store = inject(StoreService);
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
   * or it was deleted. A podcast shows its list to everybody.
   */
  async getListById(
    id: string,
    { isAgain = false, isOfPodcast = false } = {},
  ): Promise<DisplayedList | typeof NO_LONGER_PUBLIC | null | ErrorType> {
    const list = await this.readList({ id }, 'guest');
    if (!list || isFailure(list)) return list;
    if (wasPublic(list) && !isOfPodcast && !(await this.isOwn(list))) return NO_LONGER_PUBLIC;
    const shown = formatList(list);
    if (!isAgain) this.addPlacesImpressionsFromCollection(shown.collectionLink?.items ?? []);
    return shown;
  }

  /**
   * The record of a list; null when there is none, or it was deleted. The backend may say of any list that it isn't
   * public. Only an influencer can have taken it back: without one it never was public, and its link is for everybody.
   */
  async readList(
    variables: { id: string; limit?: number },
    signer?: 'guest',
  ): Promise<PlaceCollection | null | ErrorType> {
    const list = await this.ask(getListQuery, variables, signer);
    if (isFailure(list)) return list;
    if (!list || list.status === RecordStatus.DELETED) return null;
    if (!wasPublic(list)) return list;
    const user = this.store.getObject('currentUser');
    const author = user?.id === list.userId ? user : await this.getInfluencer(list.userId!);
    if (author === ErrorType.NETWORK) return author;
    // Who is gone may have been one.
    const neverWasPublic = !!author && !isFailure(author) && author.isInfluencer !== 'true';
    return neverWasPublic ? { ...list, isPublic: null } : list;
  }

  private async isOwn(list: PlaceCollection): Promise<boolean> {
    const isSignedIn = await firstNotNull(this.store.key$('authenticated'));
    const user = isSignedIn ? await signedInUser(this.store) : null;
    return !!user && (list.userId === user.id || isMemberOf(list, user.id, this.store.getList('userPlacesLists')));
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
