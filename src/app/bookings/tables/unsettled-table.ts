import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings } from 'app/api/models/booking';
import { now } from 'app/core/clock';

/** Only then is there something to confirm: other bookings lack that field. */
export const hasTable = ({ tableId }: Bookings) => !!tableId && tableId !== 'na';

/** Whether the venue has written to a booking that the app hasn't confirmed: it knows of the guests, who can come. */
export function isAnswered({ confirmed, status, createdAt, updatedAt }: Bookings): boolean {
  return !confirmed && (status === RecordStatus.INACTIVE || updatedAt! > createdAt!);
}

/** Whether nobody has seen yet that the table of a coming booking is the user's alone. */
export function isUnsettled(booking: Bookings): boolean {
  const { confirmed, dateTimestamp } = booking;
  return hasTable(booking) && confirmed === false && !isAnswered(booking) && dateTimestamp! > now().getTime();
}
