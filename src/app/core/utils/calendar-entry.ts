import type { CalendarEntry, EntryKey } from '../device/calendar';
import { languages } from '../language/language.service';
import { carryTexts, textOf, translate } from '../language/texts';

const minute = 60 * 1000;
const hour = 60 * minute;

/** Begins the titles of the entries that the app adds when the user joins an event. */
export const joinedPrefix = 'Zelk Event:';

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

/** Whether two entries are for the same event. Some calendars don't save the seconds of the start. */
export function isSameEvent(one: EntryKey, other: EntryKey): boolean {
  return nameOf(one) === nameOf(other) && Math.abs(one.startDate - other.startDate) < minute;
}

/** The descriptions of the app's entries in all languages, since the user may have switched the language. */
export async function entryNotes(): Promise<(string | undefined)[]> {
  await carryTexts();
  return languages.map(({ value }) => textOf('CALENDAR.entryNote', value));
}

const nameOf = ({ title }: EntryKey) =>
  (title.startsWith(joinedPrefix) ? title.slice(joinedPrefix.length) : title).trim();
