import type { RecordStatus } from 'app/api/enums/app-enums';

interface BookingState {
  /** The keys of a word and of a whole sentence. */
  text: string;
  explanation: string;
  icon: string;
  color: string;
}

/** How the user sees whether a booking is certain. */
export const bookingStates: Partial<Record<RecordStatus, BookingState>> = {
  ACTIVE: {
    text: 'BOOKING.confirmed',
    explanation: 'BOOKING.STATUS.active',
    icon: 'checkmark-outline',
    color: 'success',
  },
  PENDING: {
    text: 'BOOKING.pending',
    explanation: 'BOOKING.STATUS.pending',
    icon: 'alarm-outline',
    color: 'warning',
  },
  INACTIVE: {
    text: 'BOOKING.declined',
    explanation: 'BOOKING.STATUS.inactive',
    icon: 'close-outline',
    color: 'danger',
  },
};
