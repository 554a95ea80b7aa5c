import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getInfluencerQuery, searchPlaceCollectionsQuery } from 'app/api/documents/influencers';
import { getListQuery } from 'app/api/documents/lists';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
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

/** Returned instead of a list that is no longer public, unless the user is its author or a member. */
export const NO_LONGER_PUBLIC = 'NO_LONGER_PUBLIC';

/** Loads public lists and their authors. */
@Injectable({ providedIn: 'root' })
export class InfluencerService extends ApiService {
  private readonly analytics = inject(AnalyticsService);
  private readonly store = inject(StoreService);
  private readonly usage = inject(UsageService);
  private readonly authors = new Map<string, User>();

  /** Loads an influencer; null if there is no such user. */
  getInfluencer(id: string): Promise<User | null | ErrorType> {
    return this.ask(getInfluencerQuery, { id }, 'guest');
  }

  /** Loads a page of the influencer's public lists, without empty ones. */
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

  /** Loads a list as other users see it. Returns null if it doesn't exist or was deleted. */
  async getListById(
    id: string,
    { isAgain = false, isOfPodcast = false } = {},
  ): Promise<DisplayedList | typeof NO_LONGER_PUBLIC | null | ErrorType> {
    const answer = await this.ask(getListQuery, { id }, 'guest');
    if (isFailure(answer)) return answer;
    if (!answer || answer.status === RecordStatus.DELETED) return null;
    const checked = await this.correctIsPublic(answer);
    const list = orNull(checked) ?? answer;
    // A podcast's list is shown even if it is no longer public.
    if (wasPublic(list) && !isOfPodcast && !(await this.isOwn(list))) {
      return isFailure(checked) ? checked : NO_LONGER_PUBLIC;
    }
    const shown = formatList(list);
    // When the page loads the list again, don't count its places as seen a second time.
    if (!isAgain) this.addPlacesImpressionsFromCollection(shown.collectionLink?.items ?? []);
    return shown;
  }

  /**
   * Replaces the value "false" of `isPublic` with null if the list's author isn't an influencer. This value hides a
   * list that an influencer has withdrawn, but the backend may return it for other users' lists, too.
   */
  async correctIsPublic(list: PlaceCollection): Promise<PlaceCollection | ErrorType> {
    if (!wasPublic(list)) return list;
    const answer = await this.findAuthor(list.userId!);
    if (answer === ErrorType.NETWORK) return answer;
    const author = orNull(answer);
    const isOrdinary = author && author.status !== RecordStatus.DELETED && author.isInfluencer !== 'true';
    return isOrdinary ? { ...list, isPublic: null } : list;
  }

  /** Loads the author of a list. Caches authors in memory, because the same lists are loaded repeatedly. */
  private async findAuthor(id: string): Promise<User | null | ErrorType> {
    const user = this.store.getObject('currentUser');
    if (user?.id === id) return user;
    const author = this.authors.get(id) ?? (await this.getInfluencer(id));
    if (author && !isFailure(author)) this.authors.set(id, author);
    return author;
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
