import type { Params } from '@angular/router';
import type { LocalNotification } from 'app/core/device/local-notifications';
import { dayjs } from 'app/core/utils/helpers/dates';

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

/** When to remind of an event, and what to say then. */
export function calculateTimeToActivateNotification(
  eventTime: Date | number | string,
  amount: number,
  unit: 'm' | 'h' | 'd',
): ReminderTime {
  const many = amount > 1 ? 's' : '';
  const messages = {
    m: `is happening in ${amount} minute${many}`,
    h: `is happening in ${amount} hour${many}`,
    d: many ? `is happening in ${amount} days` : 'is tomorrow',
  };
  return { date: dayjs(eventTime).subtract(amount, unit).toDate(), message: messages[unit] };
}
