import type { Address, Location } from 'app/api/models/location';

interface Located {
  location?: Location | null;
  address?: Address | null;
}

/** A venue, or something that takes place at a venue: an event, a booking, a ticket or an offer. */
export interface Destination extends Located {
  title?: string | null;
  /** The venue of the event, booking, ticket or offer. Not set if the destination is itself a venue. */
  entity?: Located | null;
}

export const whereIs = ({ entity, location }: Destination) => entity?.location ?? location;

/**
 * Whether an event's location is secret: its record has neither a venue nor an address. The record may still contain
 * coordinates, which must not be shown.
 */
export const isSecret = ({ entity, address }: Destination) => !entity && !address;

export const whereIsEvent = (event: Destination) => (isSecret(event) ? null : whereIs(event));
