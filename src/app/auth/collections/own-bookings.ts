import { listUserBookingsQuery } from 'app/api/documents/bookings';
import { RecordStatus } from 'app/api/enums/app-enums';
import { dayjs } from 'app/core/utils/helpers/dates';
import { dayOf } from 'app/core/utils/helpers/place-clock';
import { usualMinutesOfRequest } from 'app/shared/usual-booking-length';
import type { UserList } from './user-list';

const minute = 60_000;
const oneDay = 24 * 60 * minute;

/**
 * The user's bookings at venues. Each is listed until 6 a.m. after it ends, in the venue's time zone. An unanswered
 * booking request is listed for one more day, so that the user sees that the venue hasn't answered.
 */
export const ownBookings: UserList<'userBookings'> = {
  name: 'userBookings',
  // Save the bookings on the device, since the user may be offline at the venue.
  isSaved: true,
  // Load all pages, since the device schedules reminders for all bookings.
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
