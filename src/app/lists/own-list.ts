import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import type { PlaceCollection, PlaceCollectionEntity, UserWishListLink } from 'app/api/models/place-collection';
import { withOwnFields } from 'app/api/own-changes';
import type { StoreService } from 'app/core/store/store.service';
import { type DisplayedList, formatOwnList } from 'app/core/utils/helpers/lists';

// Functions that read or change a list of places. The list must have the form that `formatOwnList` returns.

export const placesOf = (list: PlaceCollection) => list.collectionLink?.items ?? [];

export const containsVenue = (list: PlaceCollection, venue: Entity) =>
  placesOf(list).some(({ entity }) => entity?.id === venue.id);

/** The cities of the list's places. If no place has a city, the list's own city. */
export function citiesOf(list: PlaceCollection): string[] {
  const cities = placesOf(list).map(({ entity }) => entity?.city);
  return [...new Set(cities.some(Boolean) ? cities : [list.city])].filter((city) => !!city) as string[];
}

/** Adds a place, unless the list already has it. The first place also provides the list's picture. */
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

/** The ids of the members who have visited a place, after adding or removing this user. */
export function withVisitor(
  place: PlaceCollectionEntity | null | undefined,
  userId: string,
  hasVisited: boolean,
): string[] {
  const others = place?.usersVisited?.filter((id) => id !== userId) ?? [];
  return hasVisited ? [...others, userId] : others;
}

/** Appends the next page of places. Skips places that the list already contains, because they were added meanwhile. */
export function withNextPlaces<T extends DisplayedList>(list: T, page: PagedList<PlaceCollectionEntity>): T {
  const known = new Set(placesOf(list).map(({ id }) => id));
  const places = [...placesOf(list), ...page.items.filter(({ id }) => !known.has(id))];
  return withPlaces({ ...list, collectionLink: page }, places);
}

/** Replaces the list's places, and updates the number of places. Places whose venue was deleted aren't counted. */
export function withPlaces<T extends DisplayedList>(list: T, items: PlaceCollectionEntity[]): T {
  const venueCount = items.filter(({ entity }) => entity).length;
  return { ...list, venueCount, collectionLink: { nextToken: null, ...list.collectionLink, items } };
}

/** Applies the user's latest change, from `before` to `after`, to a newly loaded list, which may lack the change. */
export function withOwnChange(read: DisplayedList, before: DisplayedList, after: DisplayedList): DisplayedList {
  return formatOwnList(withOwnFields(read, before, after));
}

/** Adds the user to the members of a list, or removes them. */
export function withMembership<T extends PlaceCollection>(list: T, userId: string, isMember: boolean): T {
  const members = list.users?.items ?? [];
  const own = members.find((member) => isOf(member, userId)) ?? { userId };
  const items = [...members.filter((member) => member !== own), ...(isMember ? [own] : [])];
  return { ...list, users: { nextToken: null, ...list.users, items } };
}

/**
 * Whether the user is a member of the list. Members can change it, and see it even if it isn't public. `memberships`,
 * the user's own lists, may be stale, for example after the user has left a list on another phone. So they only count
 * if not all members of the list are loaded.
 */
export function isMemberOf(
  list: PlaceCollection,
  userId: string | undefined,
  memberships: PagedList<UserWishListLink> | null | undefined,
): boolean {
  if (!userId) return false;
  const { users } = list;
  if (users?.items.some((member) => isOf(member, userId))) return true;
  const areAllLoaded = users && !users.nextToken;
  return !areAllLoaded && !!memberships?.items.some(({ listId }) => listId === list.id);
}

const isOf = (member: UserWishListLink, userId: string) => (member.user?.id ?? member.userId) === userId;

/**
 * Whether the list was withdrawn from the public: only its members can open it now. This is false for a list that was
 * never published, which everybody with the link can open.
 */
export const wasPublic = ({ isPublic }: PlaceCollection): boolean => isPublic === 'false';

/** The user's membership of a list. Undefined if the user isn't a member, or if the membership isn't loaded yet. */
export function membershipOf(store: StoreService, listId: string | undefined): UserWishListLink | undefined {
  return store.getList('userPlacesLists')?.items.find((link) => link.listId === listId);
}
