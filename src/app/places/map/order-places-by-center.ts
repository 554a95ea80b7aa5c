import type { Entity } from 'app/api/models/entity';
import type { Location } from 'app/api/models/location';
import { distanceBetweenCoords } from 'app/core/utils/helpers/geometry';

/** The same venues, by their distance from a point; those without a location come last. */
export function orderPlacesByCenter(places: Entity[], { lat, lon }: Location): Entity[] {
  const distance = ({ location }: Entity) =>
    location ? distanceBetweenCoords(lat, lon, location.lat, location.lon) : Infinity;
  return places
    .map((place) => ({ place, distance: distance(place) }))
    .sort((a, b) => a.distance - b.distance)
    .map(({ place }) => place);
}
