import type { Location } from 'app/api/models/location';

/**
 * Returns the address of a web map that shows the route through the places. Places without a location are left out.
 * Returns null if no place has a location.
 */
export function routeThrough(places: (Location | null | undefined)[]): string | null {
  const stops = places
    .flatMap((place) => place ?? [])
    .map(({ lat, lon }) => `${lat},${lon}`)
    .filter((stop, index, stops) => stop !== stops[index - 1]);
  return stops.length ? `https://www.google.com/maps/dir/${stops.join('/')}/?navigate=yes&zoom=17` : null;
}
