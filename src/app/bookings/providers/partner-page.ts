import type { Params } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { wantedBooking } from '../form/wanted-booking';
import { partnerLink } from './partner-link';
import { visitTo } from './visit';

/**
 * The address of the partner's booking page for a venue. The party size, date and time come from the link that the
 * user followed (`params`). The default party size is two, or the venue's minimum if that is larger.
 */
export function partnerPage(venue: Entity, params: Params | undefined, user: User | null): string {
  const id = venue.config?.bookingConfig?.bookingProviderUsername ?? '';
  const people = Math.max(2, venue.minBookingLimit ?? 0);
  return partnerLink(id, visitTo(venue, { people, ...wantedBooking(params, venue) }), user);
}
