import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings } from 'app/api/models/booking';
import { now } from 'app/core/clock';

/** Whether the booking is for a particular table. Only such bookings have the field `confirmed`. */
export const hasTable = ({ tableId }: Bookings) => !!tableId && tableId !== 'na';

/**
 * Whether the venue has accepted or declined the booking before the app had finished checking that its table is free.
 * The app then skips the rest of the check.
 */
export function isAnswered({ confirmed, status, createdAt, updatedAt }: Bookings): boolean {
  return !confirmed && (status === RecordStatus.INACTIVE || updatedAt! > createdAt!);
}

/** Whether the app still has to check that no other booking has the table. False once the booking has begun. */
export function isUnsettled(booking: Bookings): boolean {
  const { confirmed, dateTimestamp } = booking;
  return hasTable(booking) && confirmed === false && !isAnswered(booking) && dateTimestamp! > now().getTime();
}
