import { dayjs } from 'app/core/utils/helpers/dates';

const twoDays = 48 * 60 * 60 * 1000;

/** Late in the morning of the day before an event; null when that is less than two days ahead. */
export function reminderTime(start: Date): Date | null {
  const time = dayjs(start).subtract(1, 'day').hour(11);
  return time.valueOf() - Date.now() >= twoDays ? time.toDate() : null;
}
