import type { Location } from 'app/api/models/location';
import type { Timeslot } from 'app/api/models/timeline';
import { routeThrough } from 'app/core/utils/helpers/route-address';
import { lineupOrder } from './lineup-order';

/** The way from slot to slot on the map. A slot without a place is at the event's. Null without any place. */
export function routeAddress(timeslots: Timeslot[] | null | undefined, eventPlace?: Location | null): string | null {
  return routeThrough(lineupOrder(timeslots).map(({ location }) => location ?? eventPlace));
}
