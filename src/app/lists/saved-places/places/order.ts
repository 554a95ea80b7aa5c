import type { PlaceCollectionEntity } from 'app/api/models/place-collection';

type Places = PlaceCollectionEntity[];

/**
 * Moves the dragged place to where the user has dropped it. `dropped` is the order on the user's screen, which may
 * still contain places that friends have removed: the place goes below the nearest one above it that still exists.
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

/** The places whose `orderIndex` doesn't match their position, each with the corrected `orderIndex`. */
export const misplaced = (places: Places): Places =>
  places.flatMap((place, orderIndex) => (place.orderIndex === orderIndex ? [] : { ...place, orderIndex }));
