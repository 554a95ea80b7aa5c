import type { Address, Location } from 'app/api/models/location';

interface Located {
  location?: Location | null;
  address?: Address | null;
}

/** A venue, or what takes place at one: an event, a booking, a ticket, an offer. */
export interface Destination extends Located {
  title?: string | null;
  /** The venue. */
  entity?: Located | null;
}

export const whereIs = ({ entity, location }: Destination) => entity?.location ?? location;

/** An event without a venue and an address is at a place that nobody shall know, though its record may name it. */
export const isSecret = ({ entity, address }: Destination) => !entity && !address;

export const whereIsEvent = (event: Destination) => (isSecret(event) ? null : whereIs(event));
