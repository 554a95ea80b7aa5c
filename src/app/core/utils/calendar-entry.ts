import type { CalendarEntry } from '../device/calendar';
import { translate } from '../language/texts';

const hour = 60 * 60 * 1000;

/**
 * Creates an entry for the phone's calendar. Without an `end`, the entry lasts an hour. An `end` before the start is
 * moved to the next day.
 */
export function calendarEntry(title: string, location: string, start: Date, end?: Date | null): CalendarEntry {
  const startDate = start.getTime();
  const given = end?.getTime() ?? startDate + hour;
  const endDate = given < startDate ? given + 24 * hour : given;
  return { title, location, description: translate('CALENDAR.entryNote'), startDate, endDate };
}
