import type { User } from 'app/api/models/user';
import { environment } from 'environments/environment';
import type { Visit } from './visit';

/** The address of the booking partner's page, with the time, the party size and the user's details filled in. */
export function partnerLink(venueId: string, { people, date, time }: Visit, user: User | null): string {
  const query = new URLSearchParams({
    venue_id: venueId,
    num_people: `${people}`,
    date,
    time,
    duration: '120',
    notes: '',
    locale: 'en-GB',
    source: 'partner',
    email: user?.email ?? '',
    first_name: user?.firstName ?? '',
    last_name: user?.lastName ?? '',
    phone: user?.phone ?? '',
  });
  return `${environment.partnerBookings}/book?${query}`;
}
