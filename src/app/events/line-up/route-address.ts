import type { Location } from 'app/api/models/location';
import type { Timeslot } from 'app/api/models/timeline';
import { routeThrough } from 'app/core/utils/helpers/route-address';
import { lineupOrder } from './lineup-order';

/**
 * The URL of a map with the route from slot to slot. A slot without a location uses the event's location. Null if no
 * location is known.
 */
export function routeAddress(timeslots: Timeslot[] | null | undefined, eventPlace?: Location | null): string | null {
  return routeThrough(lineupOrder(timeslots).map(({ location }) => location ?? eventPlace));
}
