import type { Params } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { wantedBooking } from '../form/wanted-booking';
import { partnerLink } from './partner-link';
import { visitTo } from './visit';

/** The partner's booking page for a venue, with what a link asks for filled in. */
export function partnerPage(venue: Entity, params: Params | undefined, user: User | null): string {
  const id = venue.config?.bookingConfig?.bookingProviderUsername ?? '';
  return partnerLink(id, visitTo(venue, wantedBooking(params, venue)), user);
}
