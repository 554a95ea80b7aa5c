import type { Params } from '@angular/router';
import type { LocalNotification } from 'app/core/device/local-notifications';
import { language, translate } from 'app/core/language/texts';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dateAt, momentAt, wallClock } from 'app/core/utils/helpers/place-clock';

/** What a reminder carries. */
export interface LocalNotificationExtra {
  /** The page that a tap opens; a single text is the whole path. */
  route?: string[] | string;
  params?: Params;
  /** Makes a tap count as a new offer. */
  action?: 'ADD_COUNTER:REWARD';
  type?: string;
  id?: string;
  /** When the reminder comes, in milliseconds. */
  time?: number;
}

export interface Reminder extends Omit<LocalNotification, 'id'> {
  id: number | string;
  extra?: LocalNotificationExtra;
}

/** A reminder that the phone has been given, or has shown. */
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

/** The phone knows a reminder by a number below 2^31. */
export function reminderNumber(id: number | string): number {
  let hash = 0;
  for (const character of String(id)) hash = (Math.imul(hash, 31) + character.codePointAt(0)!) & 0x7fffffff;
  return hash;
}

/**
 * When to remind of something that begins at a place: on the day before at 11 there, or so many minutes later, but not
 * before 9 where the phone is.
 */
export function dayBefore(place: Place | null, start: Date | number, minutes = 0): Date {
  const date = dayjs(dateAt(place, start)).subtract(1, 'day').format('YYYY-MM-DD');
  const time = dayjs(momentAt(place, date, 11 * 60 + minutes));
  return (time.hour() < 9 ? time.hour(9).startOf('hour') : time).toDate();
}

/** Whether something begins in the night after the day on which `dayBefore` reminds of it. A sunrise is tomorrow's. */
export const isThatNight = (place: Place | null, start: Date | number): boolean => wallClock(place, start).hour() < 4;

const units = { m: 'minute', h: 'hour', d: 'day' };

/** When to remind of an event, and what to say then. */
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
