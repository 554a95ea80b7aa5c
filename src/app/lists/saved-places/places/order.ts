import type { PlaceCollectionEntity } from 'app/api/models/place-collection';

type Places = PlaceCollectionEntity[];

/**
 * The places after one of them was dragged: it goes behind the one that it was dropped behind. Friends may have put
 * that elsewhere, or removed it, since the drag began.
 */
export function moved(places: Places, id: string | undefined, dropped: Places): Places {
  const [place, others] = [places.filter((one) => one.id === id), places.filter((one) => one.id !== id)];
  const above = dropped.slice(
    0,
    dropped.findIndex((one) => one.id === id),
  );
  const neighbour = above.findLast((one) => others.some((other) => other.id === one.id));
  return others.toSpliced(others.findIndex((other) => other.id === neighbour?.id) + 1, 0, ...place);
}

/** The places whose number isn't their position, with the right one. */
export const misplaced = (places: Places): Places =>
  places.flatMap((place, orderIndex) => (place.orderIndex === orderIndex ? [] : { ...place, orderIndex }));
