import { listUserBookingsQuery } from 'app/api/documents/bookings';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { UserList } from './user-list';

/** The user's bookings at venues from today on. In the first hours of a day, those of the last evening are still today's. */
export const ownBookings: UserList<'userBookings'> = {
  name: 'userBookings',
  // The phone reminds of all of them.
  isWhole: true,
  document: listUserBookingsQuery,
  variables: (userId, { nextToken }) => {
    const dateTimestamp = { ge: dayjs().subtract(6, 'hours').startOf('day').valueOf() };
    return { userId, dateTimestamp, sortDirection: 'ASC', nextToken };
  },
};
