import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { withChangedPlace } from 'app/lists/own-list';

/** The members who have been to a place. */
export const visitorsOf = (list: DisplayedList, placeId: string): string[] =>
  list.collectionLink?.items.find(({ id }) => id === placeId)?.usersVisited ?? [];

export function withVisit(list: DisplayedList, placeId: string, userId: string, hasVisited: boolean): DisplayedList {
  const others = visitorsOf(list, placeId).filter((id) => id !== userId);
  return withChangedPlace(list, placeId, { usersVisited: hasVisited ? [...others, userId] : others });
}
