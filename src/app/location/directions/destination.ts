import type { Address, Location } from 'app/api/models/location';

interface Located {
  location?: Location | null;
  address?: Address | null;
}

/** A venue, or something that takes place at a venue: an event, a booking, a ticket or an offer. */
export interface Destination extends Located {
  title?: string | null;
  /** The venue where it takes place; not set for a venue itself. */
  entity?: Located | null;
}

export const whereIs = ({ entity, location }: Destination) => entity?.location ?? location;

/**
 * Whether an event's place is secret: it has no venue and no address. Its record may have a location all the same.
 */
export const isSecret = ({ entity, address }: Destination) => !entity && !address;

export const whereIsEvent = (event: Destination) => (isSecret(event) ? null : whereIs(event));
