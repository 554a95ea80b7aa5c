import type { Params } from '@angular/router';
import type { LocalNotification } from 'app/core/device/local-notifications';
import { language, translate } from 'app/core/language/texts';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dateAt, momentAt, wallClock } from 'app/core/utils/helpers/place-clock';

/** The data that is saved with a reminder. */
export interface LocalNotificationExtra {
  /** The page that a tap opens. A single string is the whole path. */
  route?: string[] | string;
  params?: Params;
  /** Adds 1 to the number on the offers' badge when the user taps the reminder. */
  action?: 'ADD_COUNTER:REWARD';
  type?: string;
  id?: string;
  /** The time of the reminder, in milliseconds since 1970. */
  time?: number;
}

export interface Reminder extends Omit<LocalNotification, 'id'> {
  id: number | string;
  extra?: LocalNotificationExtra;
}

/** A reminder that is scheduled on the phone, or that the phone has shown. */
export interface PendingReminder {
  id: number;
  title: string;
  body: string;
  extra?: LocalNotificationExtra | null;
}

export interface ReminderTime {
  date: Date;
  message: string;
}

/** Converts an id to a number below 2^31, since phones accept only such numbers as ids. */
export function reminderNumber(id: number | string): number {
  let hash = 0;
  for (const character of String(id)) hash = (Math.imul(hash, 31) + character.codePointAt(0)!) & 0x7fffffff;
  return hash;
}

/**
 * Returns the time for a reminder on the day before `start`: 11:00 in the time zone of `place`, plus `minutes`. If that
 * is before 9:00 in the phone's time zone, returns 9:00 in the phone's time zone instead.
 */
export function dayBefore(place: Place | null, start: Date | number, minutes = 0): Date {
  const date = dayjs(dateAt(place, start)).subtract(1, 'day').format('YYYY-MM-DD');
  const time = dayjs(momentAt(place, date, 11 * 60 + minutes));
  return (time.hour() < 9 ? time.hour(9).startOf('hour') : time).toDate();
}

/**
 * Whether `start` is between midnight and 4:00 in the time zone of `place`. If so, the reminder on the previous day
 * says "tonight", not "tomorrow".
 */
export const isThatNight = (place: Place | null, start: Date | number): boolean => wallClock(place, start).hour() < 4;

const units = { m: 'minute', h: 'hour', d: 'day' };

/** Returns the time and the text of a reminder that comes, for example, 10 minutes before an event. */
export function calculateTimeToActivateNotification(
  eventTime: Date | number | string,
  amount: number,
  unit: keyof typeof units,
): ReminderTime {
  const isTomorrow = unit === 'd' && amount === 1;
  const format = new Intl.NumberFormat(language(), { style: 'unit', unit: units[unit], unitDisplay: 'long' });
  const message = isTomorrow
    ? translate('PUSH.isTomorrow')
    : translate('PUSH.happensIn', { time: format.format(amount) });
  return { date: dayjs(eventTime).subtract(amount, unit).toDate(), message };
}
