import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import type { PlaceCollection } from 'app/api/models/place-collection';
import type { User } from 'app/api/models/user';

/** Whether two arrays have the same length and identical elements. */
export function arraysEqual<T>(a: T[] | null | undefined, b: T[] | null | undefined): boolean {
  return !!a && !!b && a.length === b.length && a.every((element, i) => element === b[i]);
}

/** Appends the items of a list's next page to `target`, and returns `target`. */
export function combineGraphResponse<T>(target: PagedList<T>, page: PagedList<T>): PagedList<T> {
  target.items.push(...page.items);
  target.nextToken = page.nextToken;
  return target;
}

/** A user's list of places, with the fields that the list's card shows. */
export interface DisplayedList extends PlaceCollection {
  entities?: Entity[];
  user?: User | null;
  mainImage?: string | null;
  imgType?: string;
}

/** Prepares a page of users' lists for display. */
export function formatLists(page: PagedList<PlaceCollection>): PagedList<DisplayedList> {
  return { ...page, items: page.items.map(formatList) };
}

/**
 * A random number that selects the cover picture of each list. It stays the same until the app restarts, since users
 * recognise a list by its cover.
 */
const chance = Math.random();

/**
 * Prepares a user's list of places for display to users who aren't its members. If the list has no cover picture, a
 * random picture of its places becomes the cover.
 */
export function formatList(list: PlaceCollection): DisplayedList {
  const shaped = inOrder(list);
  const entities = shaped.entities.map((venue, i) => (i === 1 ? withoutFirstPicture(venue) : venue));
  // The random picture never shows the first place, unless the list has no other.
  const pictures = (entities.length === 1 ? entities : entities.slice(1)).flatMap(({ images }) => images ?? []);
  return withCover({ ...shaped, entities }, pictures[Math.floor(chance * pictures.length)]);
}

/**
 * Prepares a user's list of places for display to its members. If the list has no cover picture, the first picture of
 * its places becomes the cover.
 */
export function formatOwnList(list: PlaceCollection): DisplayedList {
  const shaped = inOrder(list);
  return withCover(shaped, shaped.entities.flatMap(({ images }) => images ?? [])[0]);
}

function inOrder(list: PlaceCollection) {
  const { collectionLink, users, userId, city } = list;
  const items = collectionLink?.items.toSorted((a, b) => (a.orderIndex ?? 0) - (b.orderIndex ?? 0)) ?? [];
  const entities = items.flatMap(({ entity }) => entity ?? []);
  const cities = [...new Set(entities.flatMap((venue) => venue.city || []))];
  return {
    ...list,
    collectionLink: collectionLink && { ...collectionLink, items },
    entities,
    venueCount: entities.length,
    // Find the author by id, since friends who have joined the list may come first.
    user: users?.items.find(({ user }) => user && user.id === userId)?.user ?? null,
    city: cities.length > 1 ? 'Multiple Cities' : (cities[0] ?? city),
  };
}

function withoutFirstPicture(venue: Entity): Entity {
  return venue.images && venue.images.length > 1 ? { ...venue, images: venue.images.slice(1) } : venue;
}

function withCover(list: DisplayedList, picture: string | undefined): DisplayedList {
  const { headerImg } = list;
  return { ...list, mainImage: headerImg || picture || null, imgType: headerImg ? 'zelk-lists' : 'entities' };
}
