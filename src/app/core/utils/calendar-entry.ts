import type { CalendarEntry } from '../device/calendar';
import { translate } from '../language/texts';

const hour = 60 * 60 * 1000;

/** Creates a calendar entry. Without an end it lasts an hour. An end before the start is on the next day. */
export function calendarEntry(title: string, location: string, start: Date, end?: Date | null): CalendarEntry {
  const startDate = start.getTime();
  const given = end?.getTime() ?? startDate + hour;
  const endDate = given < startDate ? given + 24 * hour : given;
  return { title, location, description: translate('CALENDAR.entryNote'), startDate, endDate };
}
