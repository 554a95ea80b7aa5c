import type { Location } from 'app/api/models/location';
import type { Timeslot } from 'app/api/models/timeline';
import { lineupOrder } from './lineup-order';

/** The way from slot to slot on the map; those without a place of their own are at the event's. Null without any place. */
export function routeAddress(timeslots: Timeslot[] | null | undefined, eventPlace?: Location | null): string | null {
  const stops = lineupOrder(timeslots)
    .flatMap(({ location }) => location ?? eventPlace ?? [])
    .map(({ lat, lon }) => `${lat},${lon}`)
    .filter((stop, index, stops) => stop !== stops[index - 1]);
  return stops.length ? `https://www.google.com/maps/dir/${stops.join('/')}/?navigate=yes&zoom=17` : null;
}
