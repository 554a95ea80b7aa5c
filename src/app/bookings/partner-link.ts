import type { User } from 'app/api/models/user';
import { dayjs } from 'app/core/utils/helpers/dates';
import { environment } from 'environments/environment';

/** The partner's booking page for a table for two at the next full hour, with the user's details filled in. */
export function partnerLink(venueId: string, user: User | null): string {
  const arrival = dayjs().add(1, 'hour').startOf('hour');
  const query = new URLSearchParams({
    venue_id: venueId,
    num_people: '2',
    date: arrival.format('YYYY-MM-DD'),
    time: arrival.format('HH:mm'),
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
