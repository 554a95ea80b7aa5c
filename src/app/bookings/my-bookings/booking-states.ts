import { RecordStatus } from 'app/api/enums/app-enums';
import { now } from 'app/core/clock';
import { isUnsettled } from '../tables/unsettled-table';
import { type BookingEntry, isTable } from './booking-entry';
import { isPast } from './is-past';

interface BookingState {
  /** Translation keys: `text` is short, `explanation` is a full sentence. */
  text: string;
  explanation: string;
  icon: string;
  color: string;
  /** Whether the booking won't take place. The user can then remove it without a confirmation dialog. */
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

/** The state of a table booking whose event was cancelled. */
const calledOff: BookingState = {
  text: 'TICKETS.cancelled',
  explanation: 'PROFILE.MY-EVENTS.cancelled',
  icon: 'close-outline',
  color: 'danger',
  isOff: true,
};

/** The status to show. A booked table counts as pending until the app has checked that no other booking has it. */
export function shownStatus(entry: BookingEntry): RecordStatus {
  return !isTable(entry) && isUnsettled(entry) ? RecordStatus.PENDING : entry.status!;
}

/**
 * How to show the booking's status. A pending booking at a venue expires at its start. A pending table request
 * expires only when the event ends, since the organiser may still reply during the event.
 */
export function bookingState(entry: BookingEntry): BookingState | undefined {
  if (isTable(entry) && entry.table?.event?.status === RecordStatus.DELETED) return calledOff;
  const isLate = isTable(entry) ? isPast(entry) : entry.dateTimestamp! <= now().getTime();
  const status = shownStatus(entry);
  return isLate && status === RecordStatus.PENDING ? unanswered : states[status];
}

/** Whether the user can still cancel the booking, or remove one that won't take place. */
export const canGiveUp = (entry: BookingEntry) => !isPast(entry) || !!bookingState(entry)?.isOff;
