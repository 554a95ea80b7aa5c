import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import type { PlaceCollection, PlaceCollectionEntity, UserWishListLink } from 'app/api/models/place-collection';
import { withOwnFields } from 'app/api/own-changes';
import type { StoreService } from 'app/core/store/store.service';
import { type DisplayedList, formatOwnList } from 'app/core/utils/helpers/lists';

// What changes about a list of the user's, as `formatOwnList` has shaped it.

export const placesOf = (list: PlaceCollection) => list.collectionLink?.items ?? [];

export const containsVenue = (list: PlaceCollection, venue: Entity) =>
  placesOf(list).some(({ entity }) => entity?.id === venue.id);

/** The cities that the places are in or, without any, the list's own. */
export function citiesOf(list: PlaceCollection): string[] {
  const cities = placesOf(list).map(({ entity }) => entity?.city);
  return [...new Set(cities.some(Boolean) ? cities : [list.city])].filter((city) => !!city) as string[];
}

/** The first place lends a list its picture. One that is new may have been read with the list already. */
export function withPlace<T extends DisplayedList>(list: T, place: PlaceCollectionEntity): T {
  if (placesOf(list).some(({ id }) => id === place.id)) return list;
  const isFirst = !placesOf(list).length && !list.headerImg;
  return {
    ...withPlaces(list, [...placesOf(list), place]),
    ...(isFirst && { mainImage: place.entity?.images?.[0] ?? null, imgType: 'entities' }),
  };
}

export function withoutPlace<T extends DisplayedList>(list: T, id: string): T {
  return withPlaces(
    list,
    placesOf(list).filter((place) => place.id !== id),
  );
}

export function withChangedPlace<T extends DisplayedList>(
  list: T,
  id: string,
  changes: Partial<PlaceCollectionEntity>,
): T {
  return withPlaces(
    list,
    placesOf(list).map((place) => (place.id === id ? { ...place, ...changes } : place)),
  );
}

/** The members who have been to a place, with or without this one. */
export function withVisitor(
  place: PlaceCollectionEntity | null | undefined,
  userId: string,
  hasVisited: boolean,
): string[] {
  const others = place?.usersVisited?.filter((id) => id !== userId) ?? [];
  return hasVisited ? [...others, userId] : others;
}

/** A place that was added meanwhile may be there already. */
export function withNextPlaces<T extends DisplayedList>(list: T, page: PagedList<PlaceCollectionEntity>): T {
  const known = new Set(placesOf(list).map(({ id }) => id));
  const places = [...placesOf(list), ...page.items.filter(({ id }) => !known.has(id))];
  return withPlaces({ ...list, collectionLink: page }, places);
}

/** Counts the places, too, save those whose venue is gone. */
export function withPlaces<T extends DisplayedList>(list: T, items: PlaceCollectionEntity[]): T {
  const venueCount = items.filter(({ entity }) => entity).length;
  return { ...list, venueCount, collectionLink: { nextToken: null, ...list.collectionLink, items } };
}

/** A list as it was read, with what the user has made of it since, which the read may not know of yet. */
export function withOwnChange(read: DisplayedList, before: DisplayedList, after: DisplayedList): DisplayedList {
  return formatOwnList(withOwnFields(read, before, after));
}

/** Members change a list, and see it wherever it is. */
export function isMemberOf(
  list: PlaceCollection,
  userId: string | undefined,
  memberships: PagedList<UserWishListLink> | null | undefined,
): boolean {
  if (!userId) return false;
  const isListed = list.users?.items.some(({ user }) => user?.id === userId);
  return isListed || !!memberships?.items.some(({ listId }) => listId === list.id);
}

/** Out of public again: strangers don't see it any more, unlike lists that never were public, but are shared by a link. */
export const wasPublic = ({ isPublic }: PlaceCollection): boolean => isPublic === 'false';

/** The user's membership of a list, among those that are loaded. */
export function membershipOf(store: StoreService, listId: string | undefined): UserWishListLink | undefined {
  return store.getList('userPlacesLists')?.items.find((link) => link.listId === listId);
}
