import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings } from 'app/api/models/booking';
import { inEnglish, translate } from 'app/core/language/texts';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { LocalNotificationExtra, Reminder } from 'app/shared/reminders/reminder';
import { placeOf } from '../booked-times';
import { clockAt, dateAt, momentAt } from '../venue-clock';

/** In ms: no reminder comes earlier before its booking. */
export const longestNotice = 2 * 24 * 60 * 60 * 1000;

/** Whether the phone has a notification from here, in whichever language. Earlier versions have marked none. */
export function isBookingReminder(title: string, extra?: LocalNotificationExtra | null): boolean {
  return extra?.type === 'booking' || title === inEnglish(() => translate('BOOKING.reminderTitle'));
}

/** The first hours of a date still belong to the evening before. */
const endOfNight = 6;

/**
 * Reminds of a table at 11:00 on the day before, by the venue's clock. Null as long as the venue hasn't accepted, when
 * that time has passed, and for whoever has booked less than two days ahead.
 */
export function reminderOf(booking: Bookings): Reminder | null {
  const { id, status, dateTimestamp, createdAt, entityTitle } = booking;
  if (status !== RecordStatus.ACTIVE || dayjs(dateTimestamp).diff(createdAt, 'day') < 2) return null;
  const venue = placeOf(booking);
  const dayBefore = dayjs(dateAt(venue, dateTimestamp!)).subtract(1, 'day').format('YYYY-MM-DD');
  const at = momentAt(venue, dayBefore, 11 * 60);
  if (at.getTime() < Date.now()) return null;

  const start = clockAt(venue, dateTimestamp!);
  const text = start.hour() < endOfNight ? 'BOOKING.reminderTonight' : 'BOOKING.reminderTomorrow';
  const body = translate(text, { venue: entityTitle, time: start.format('h:mm a') });
  const extra = { type: 'booking', route: ['account'], time: at.getTime() };
  return { id: id!, title: translate('BOOKING.reminderTitle'), body, at, extra };
}
