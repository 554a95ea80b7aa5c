import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings } from 'app/api/models/booking';
import { inEnglish, translate } from 'app/core/language/texts';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type PendingReminder, type Reminder, dayBefore, isThatNight } from 'app/shared/reminders/reminder';
import { placeOf } from '../booked-times';
import { clockAt } from '../venue-clock';

/**
 * Whether a reminder is for a booking. Reminders from earlier versions of the app have no type: recognise them by their
 * title, which was always in English.
 */
export function isBookingReminder({ title, extra }: PendingReminder): boolean {
  return extra?.type === 'booking' || title === inEnglish(() => translate('BOOKING.reminderTitle'));
}

/** Reminders on the day before confirmed bookings. A booking made less than two days ahead gets none. */
export function bookingReminders(bookings: Bookings[]): Reminder[] {
  return bookings
    .filter(({ status, dateTimestamp, createdAt }) => {
      return status === RecordStatus.ACTIVE && dayjs(dateTimestamp).diff(createdAt, 'day') >= 2;
    })
    .map(reminderOf);
}

function reminderOf(booking: Bookings): Reminder {
  const { id, dateTimestamp, entityTitle } = booking;
  const venue = placeOf(booking);
  const at = dayBefore(venue, dateTimestamp!);
  const time = clockAt(venue, dateTimestamp!).format('h:mm a');
  const text = isThatNight(venue, dateTimestamp!) ? 'BOOKING.reminderTonight' : 'BOOKING.reminderTomorrow';
  const body = translate(text, { venue: entityTitle, time });
  const extra = { type: 'booking', route: ['account'], params: { type: 'booking', id }, time: at.getTime() };
  return { id: id!, title: translate('BOOKING.reminderTitle'), body, at, extra };
}
