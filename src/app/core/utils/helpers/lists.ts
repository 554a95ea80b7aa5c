import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import type { PlaceCollection } from 'app/api/models/place-collection';
import type { User } from 'app/api/models/user';
import { randomIntFromInterval } from './random';

/** True for the same or equally long arrays with identical elements. */
export function arraysEqual<T>(a: T[] | null | undefined, b: T[] | null | undefined): boolean {
  return !!a && !!b && a.length === b.length && a.every((element, i) => element === b[i]);
}

/** Adds a next page to the page that is shown. */
export function combineGraphResponse<T>(target: PagedList<T>, page: PagedList<T>): PagedList<T> {
  target.items.push(...page.items);
  target.nextToken = page.nextToken;
  return target;
}

type ListVenue = Entity & { saved?: boolean };

/** A user's list of places, with what its card shows. */
export interface DisplayedList extends PlaceCollection {
  entities?: ListVenue[];
  user?: User | null;
  mainImage?: string | null;
  imgType?: string;
}

/** Shapes users' lists for display, in place; a page must be shaped only once. */
export function formatLists<T extends DisplayedList>(page: PagedList<T>): PagedList<T> {
  page.items.forEach(formatList);
  return page;
}

function formatList(list: DisplayedList): void {
  const members = list.collectionLink?.items;
  if (members?.length) {
    members.sort((a, b) => (a.orderIndex ?? 0) - (b.orderIndex ?? 0));
    list.entities = members.map((member) => member.entity).filter((venue) => !!venue);
  }
  const venues = list.entities ?? [];
  list.venueCount = venues.length;
  list.user = list.users?.items?.[0]?.user ?? null;
  venues.forEach((venue) => (venue.saved = false));

  const cities = new Set(venues.map((venue) => venue.city).filter((city) => !!city));
  if (cities.size) list.city = cities.size === 1 ? [...cities][0] : 'Multiple Cities';

  const pictures = listPictures(venues);
  list.mainImage = list.headerImg || pictures[randomIntFromInterval(0, pictures.length - 1)] || null;
  list.imgType = list.headerImg ? 'zelk-lists' : 'entities';
}

/** The first venue's pictures stand for the list only when it is the only one. */
function listPictures(venues: ListVenue[]): string[] {
  if (venues.length === 1) return venues[0].images ?? [];
  const second = venues[1];
  if (second?.images && second.images.length > 1) second.images = second.images.slice(1);
  return venues.slice(1).flatMap((venue) => venue.images ?? []);
}
