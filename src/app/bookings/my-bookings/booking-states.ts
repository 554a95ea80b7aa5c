import { RecordStatus } from 'app/api/enums/app-enums';
import { now } from 'app/core/clock';
import { isUnsettled } from '../tables/unsettled-table';
import { type BookingEntry, isTable } from './booking-entry';
import { isPast } from './is-past';

interface BookingState {
  /** The keys of a word and of a whole sentence. */
  text: string;
  explanation: string;
  icon: string;
  color: string;
  /** Nobody expects the user: what is left of the booking can go without a question. */
  isOff?: boolean;
}

const states: Partial<Record<RecordStatus, BookingState>> = {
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
    isOff: true,
  },
};

const unanswered: BookingState = {
  text: 'BOOKING.STATUS.unanswered',
  explanation: 'BOOKING.STATUS.unanswered',
  icon: 'help-outline',
  color: 'medium',
  isOff: true,
};

/** The organiser has cancelled the event at which the table stands. */
const calledOff: BookingState = {
  text: 'TICKETS.cancelled',
  explanation: 'PROFILE.MY-EVENTS.cancelled',
  icon: 'close-outline',
  color: 'danger',
  isOff: true,
};

/** A table waits, too, as long as nobody knows whether it is the user's alone. */
export function shownStatus(entry: BookingEntry): RecordStatus {
  return !isTable(entry) && isUnsettled(entry) ? RecordStatus.PENDING : entry.status!;
}

/** How the user sees whether a booking is certain. An organiser may still answer while the event is on. */
export function bookingState(entry: BookingEntry): BookingState | undefined {
  if (isTable(entry) && entry.table?.event?.status === RecordStatus.DELETED) return calledOff;
  const isLate = isTable(entry) ? isPast(entry) : entry.dateTimestamp! <= now().getTime();
  const status = shownStatus(entry);
  return isLate && status === RecordStatus.PENDING ? unanswered : states[status];
}

/** Whether the user can still cancel the booking, or remove what has come to nothing. */
export const canGiveUp = (entry: BookingEntry) => !isPast(entry) || !!bookingState(entry)?.isOff;
