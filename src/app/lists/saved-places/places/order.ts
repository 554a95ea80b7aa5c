import type { PlaceCollectionEntity } from 'app/api/models/place-collection';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { withPlaces } from 'app/lists/own-list';

/** The places whose number isn't their position, with the right one. */
export const misplaced = (order: PlaceCollectionEntity[]): PlaceCollectionEntity[] =>
  order.flatMap((place, orderIndex) => (place.orderIndex === orderIndex ? [] : { ...place, orderIndex }));

/** The list with its places in that order; what isn't among them goes to the end. */
export function withOrder(list: DisplayedList, order: PlaceCollectionEntity[]): DisplayedList {
  const positions = new Map(order.map(({ id }, position) => [id, position]));
  const places = list.collectionLink?.items.map((place) => ({
    ...place,
    orderIndex: positions.get(place.id) ?? place.orderIndex,
  }));
  const positionOf = ({ id }: PlaceCollectionEntity) => positions.get(id) ?? Infinity;
  return withPlaces(list, places?.toSorted((a, b) => positionOf(a) - positionOf(b)) ?? []);
}
