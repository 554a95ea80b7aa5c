import type { Params } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { wantedBooking } from '../form/wanted-booking';
import { partnerLink } from './partner-link';
import { visitTo } from './visit';

/**
 * The address of the partner's booking page for a venue, with the values of a link filled in. If the link has no
 * party size, the address asks for a table for two people, or for the venue's minimum if that is larger.
 */
export function partnerPage(venue: Entity, params: Params | undefined, user: User | null): string {
  const id = venue.config?.bookingConfig?.bookingProviderUsername ?? '';
  const people = Math.max(2, venue.minBookingLimit ?? 0);
  return partnerLink(id, visitTo(venue, { people, ...wantedBooking(params, venue) }), user);
}
