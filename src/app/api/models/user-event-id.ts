import { dayjs } from 'app/core/utils/helpers/dates';

/** Names the attendance of an event by a user; a repeating event has one for each date. */
export function getUserEventId(userId: string, eventId: string, date?: Date | null): string {
  const day = date ? `${dayjs(date).format('YYYY-MM-DD')}-` : '';
  return `${userId}#${day}${eventId}`;
}
