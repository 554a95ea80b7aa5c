import type { RecordStatus } from 'app/api/enums/app-enums';

interface BookingState {
  text: string;
  /** The key of a whole sentence. */
  explanation: string;
  icon: string;
  color: string;
}

/** How the user sees whether a booking is certain. */
export const bookingStates: Partial<Record<RecordStatus, BookingState>> = {
  ACTIVE: {
    text: 'Confirmed',
    explanation: 'BOOKING.STATUS.active',
    icon: 'checkmark-outline',
    color: 'success',
  },
  PENDING: {
    text: 'Pending',
    explanation: 'BOOKING.STATUS.pending',
    icon: 'alarm-outline',
    color: 'warning',
  },
  INACTIVE: {
    text: 'Declined',
    explanation: 'BOOKING.STATUS.inactive',
    icon: 'close-outline',
    color: 'danger',
  },
};
