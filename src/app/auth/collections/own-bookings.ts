import { listUserBookingsQuery } from 'app/api/documents/bookings';
import { RecordStatus } from 'app/api/enums/app-enums';
import { dayjs } from 'app/core/utils/helpers/dates';
import { dateAt } from 'app/core/utils/helpers/place-clock';
import type { UserList } from './user-list';

const hour = 3600_000;

/**
 * The user's bookings at venues from today on. In the first hours of a day, those of the last evening are still today's.
 * Requests that no venue has answered stay for another day, so that the user learns of it.
 */
export const ownBookings: UserList<'userBookings'> = {
  name: 'userBookings',
  // At the door, the connection may be gone.
  isSaved: true,
  // The phone reminds of all of them.
  isWhole: true,
  goesByPlaces: true,
  document: listUserBookingsQuery,
  variables: (userId, { nextToken }) => {
    const dateTimestamp = { ge: dayjs().subtract(2, 'days').valueOf() };
    return { userId, dateTimestamp, sortDirection: 'ASC', nextToken };
  },
  listed: (bookings) =>
    bookings.filter(({ entity, dateTimestamp, status }) => {
      const staysFor = (status === RecordStatus.PENDING ? 24 : 6) * hour;
      return dateAt(entity, dateTimestamp!) >= dateAt(entity, Date.now() - staysFor);
    }),
};
