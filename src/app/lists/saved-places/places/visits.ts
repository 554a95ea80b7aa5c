/*
 * Sets or clears one user's visit to one place by giving that place a new `usersVisited`, and
 * returns the resulting list.
 */
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { placesOf, withChangedPlace, withVisitor } from 'app/lists/own-list';

export function withVisit(list: DisplayedList, placeId: string, userId: string, hasVisited: boolean): DisplayedList {
  const place = placesOf(list).find(({ id }) => id === placeId);
  return withChangedPlace(list, placeId, { usersVisited: withVisitor(place, userId, hasVisited) });
}
