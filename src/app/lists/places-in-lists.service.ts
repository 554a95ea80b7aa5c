import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { ApiService } from 'app/api/api.service';
import {
  createPlaceCollectionEntityMutation,
  deletePlaceCollectionEntityMutation,
  getListForNewPlaceQuery,
  getListPlaceVisitorsQuery,
  getListPlacesPageQuery,
  updatePlaceCollectionEntityMutation,
} from 'app/api/documents/lists';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { PlaceCollection, PlaceCollectionEntity } from 'app/api/models/place-collection';
import { tryThreeTimes } from 'app/api/retries';
import { type ChangeSource, UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { UsageService } from 'app/core/utils/usage.service';
import { stackPage } from 'app/shared/page/stack-page';
import {
  containsVenue,
  membershipOf,
  placesOf,
  withChangedPlace,
  withNextPlaces,
  withPlace,
  withVisitor,
  withoutPlace,
} from './own-list';
import { ownLists } from './own-lists';
import { type Change, OpenLists } from './saved-places/open-lists.service';

export const placesPage = 20;

/** Changes the places in the user's lists, both at the backend and in the store list `userPlacesLists`. */
@Injectable({ providedIn: 'root' })
export class PlacesInListsService extends ApiService {
  private readonly analytics = inject(AnalyticsService);
  private readonly collections = inject(UserCollectionsService);
  private readonly usage = inject(UsageService);
  private readonly feedback = inject(FeedbackService);
  private readonly openLists = inject(OpenLists);
  private readonly router = inject(Router);
  private readonly store = inject(StoreService);

  /**
   * Adds a venue to a list, and shows a toast with the outcome. With `silent`, shows a toast only after a failure.
   * Returns null if the venue wasn't added.
   */
  async addToList(list: PlaceCollection, venue: Entity, silent = false): Promise<PlaceCollectionEntity | null> {
    const entry = containsVenue(list, venue) ? null : await this.createSharedEntry(list, venue);
    if (!entry) {
      const message = translate('WISH_LIST.alreadyAdded', { place: venue.title });
      void this.feedback.showToast(message, { duration: 2500, position: 'top' });
      return null;
    }
    if (isFailure(entry)) {
      void this.feedback.showToast(translate('TOAST.ERRORS.saveToList'), { duration: 2500 });
      return null;
    }
    this.openLists.of(list.id!).ownChanges.add((read) => read && withPlace(read, entry));
    this.countAdded(list.id!, venue);
    const listed = membershipOf(this.store, list.id)?.list;
    if (listed) this.updateListInStore(withPlace(listed, entry));
    if (!silent) this.showAdded(translate('WISH_LIST.added', { place: venue.title }), list.id!);
    return entry;
  }

  /**
   * Creates a place in a list at the backend. The place's id is made of the ids of the list and the venue, so that a
   * venue can't be in the list twice.
   */
  async createEntry(
    list: PlaceCollection,
    venue: Entity,
    orderIndex: number,
  ): Promise<PlaceCollectionEntity | ErrorType> {
    const input = {
      id: `${list.id}#${venue.id}`,
      listId: list.id,
      entityId: venue.id,
      orderIndex,
      usersVisited: [],
      owners: list.owners,
    };
    const created = await this.createOnce(createPlaceCollectionEntityMutation, input);
    if (isFailure(created)) return created;
    const { id, images, title, city, logo, location, publisherId } = venue;
    return { ...input, ...created, entity: { id, images, title, city, logo, location, publisherId } };
  }

  /** Updates the statistics after a venue was added to one of the user's lists. */
  countAdded(listId: string, venue: Entity): void {
    this.usage.addVenueCount(venue, 'list');
    const userId = this.store.getObject('currentUser')?.id;
    if (userId) this.usage.addCountToItem(userId, 'placesAddedToListCount', 1, 'User');
    this.usage.addCountToItem(listId, 'venueCount', 1, 'PlaceCollection');
  }

  showAdded(message: string, listId: string): void {
    const route = ['user-saved-places', listId, stackPage(this.router)];
    void this.feedback.showToast(message, { duration: 2500, position: 'top', route });
  }

  /** Removes a place from a list. If this fails, shows a toast and resolves to false. */
  async removeFromList(list: PlaceCollection, { id }: PlaceCollectionEntity): Promise<boolean> {
    if (isFailure(await this.deleteOnce(deletePlaceCollectionEntityMutation, id!))) {
      void this.feedback.showToast(translate('TOAST.ERRORS.changeList'), { duration: 2500 });
      return false;
    }
    const listed = membershipOf(this.store, list.id)?.list;
    if (listed) this.updateListInStore(withoutPlace(listed, id!));
    this.usage.addCountToItem(list.id!, 'venueCount', -1, 'PlaceCollection');
    return true;
  }

  /**
   * Saves changes to a place in a list. Returns a function that updates the caller's copy of the list, or false after a
   * failure.
   */
  async changePlace(id: string, changes: Partial<PlaceCollectionEntity>): Promise<Change | false> {
    const write = () => this.ask(updatePlaceCollectionEntityMutation, { input: { id, ...changes } }, 'user');
    const changed: Change = (list) => withChangedPlace(list, id, changes);
    const answer = await write();
    if (!isFailure(answer)) return changed;
    const place = await this.ask(getListPlaceVisitorsQuery, { id }, 'user');
    // A friend has removed the place meanwhile: remove it from the loaded list, too.
    if (place === null) return (list) => withoutPlace(list, id);
    // If the response was lost, the changes may not have been saved: send them again.
    const isWorthAnotherTry = answer === ErrorType.NETWORK && !isFailure(place);
    return isWorthAnotherTry && !isFailure(await write()) && changed;
  }

  /**
   * Saves whether the user has visited a place. Loads the ids of its visitors first, so that friends who have marked
   * the place as visited meanwhile aren't removed.
   */
  async saveVisit(id: string, userId: string, hasVisited: boolean): Promise<Change | false> {
    const place = await this.ask(getListPlaceVisitorsQuery, { id }, 'user');
    return !isFailure(place) && this.changePlace(id, { usersVisited: withVisitor(place, userId, hasVisited) });
  }

  /** Loads the next page of a list's places. Returns the list including these places. */
  async fetchUserListEntities<T extends DisplayedList>(list: T): Promise<T | ErrorType> {
    const variables = { id: list.id, limit: placesPage, nextToken: list.collectionLink?.nextToken };
    const answer = await this.ask(getListPlacesPageQuery, variables);
    if (isFailure(answer)) return answer;
    const page = answer?.collectionLink ?? { items: [], nextToken: null };
    this.addPlacesImpressionsFromCollection(page.items);
    return withNextPlaces(list, page);
  }

  /** Updates a list in the store. Does nothing if the user isn't a member of the list. */
  updateListInStore(list: PlaceCollection, source?: ChangeSource): void {
    const userId = this.store.getObject('currentUser')?.id;
    this.collections.update(ownLists, { id: `${userId}#${list.id}`, list }, source);
  }

  /**
   * Adds a venue to the end of a list, for all members of the list. First loads the latest members and places, since
   * friends may have joined or added places. Returns null if the list already contains the venue.
   */
  private async createSharedEntry(
    list: PlaceCollection,
    venue: Entity,
  ): Promise<PlaceCollectionEntity | null | ErrorType> {
    const withOwn = this.openLists.of(list.id!).ownChanges.latest();
    const read = () => this.ask(getListForNewPlaceQuery, { id: list.id }, 'user');
    const answer = await tryThreeTimes(read, (reply) => reply !== ErrorType.NETWORK);
    if (isFailure(answer)) return answer;
    const latest = withOwn(answer);
    const places = placesOf(latest ?? {});
    if (places.some(({ entityId }) => entityId === venue.id)) return null;
    const last = Math.max(-1, ...places.map(({ orderIndex }) => orderIndex ?? 0));
    return this.createEntry({ ...list, owners: latest?.owners }, venue, last + 1);
  }

  private addPlacesImpressionsFromCollection(places: PlaceCollectionEntity[]): void {
    for (const { entity } of places) {
      if (!entity) continue;
      this.usage.addVenueCount(entity, 'impressions');
      this.analytics.trackEvent('Venue Impression', { venue: entity.id });
    }
  }
}
