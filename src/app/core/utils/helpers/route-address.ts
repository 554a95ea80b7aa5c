import type { Location } from 'app/api/models/location';

/** The way from place to place on the map, which leaves out those that lie nowhere. Null when none is left. */
export function routeThrough(places: (Location | null | undefined)[]): string | null {
  const stops = places
    .flatMap((place) => place ?? [])
    .map(({ lat, lon }) => `${lat},${lon}`)
    .filter((stop, index, stops) => stop !== stops[index - 1]);
  return stops.length ? `https://www.google.com/maps/dir/${stops.join('/')}/?navigate=yes&zoom=17` : null;
}
