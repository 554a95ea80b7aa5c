import { listUserBookingsQuery } from 'app/api/documents/bookings';
import { RecordStatus } from 'app/api/enums/app-enums';
import { dayjs } from 'app/core/utils/helpers/dates';
import { dayOf } from 'app/core/utils/helpers/place-clock';
import { usualMinutesOfRequest } from 'app/shared/usual-booking-length';
import type { UserList } from './user-list';

const minute = 60_000;
const oneDay = 24 * 60 * minute;

/**
 * The user's bookings at venues, until the day on which they end is over: that is in the morning, also for a table after
 * midnight. Requests that no venue has answered stay for another day, so that the user learns of it.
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
    bookings.filter(({ entity, dateTimestamp, durationInMinutes, status }) => {
      const end = dateTimestamp! + (durationInMinutes || usualMinutesOfRequest) * minute;
      const firstDay = Date.now() - (status === RecordStatus.PENDING ? oneDay : 0);
      return dayOf(end, entity) >= dayOf(firstDay, entity);
    }),
};
