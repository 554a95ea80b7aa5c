import { signal } from '@angular/core';
import type { Location } from 'app/api/models/location';
import { language } from 'app/core/language/texts';
import utc from 'dayjs/esm/plugin/utc';
import { dayjs } from './dates';

dayjs.extend(utc);

/**
 * A venue, an event or a city, whose time zone applies to the times shown. If both fields are missing, the phone's time
 * zone applies.
 */
export interface Place {
  location?: Location | null;
  /** The offset from UTC, such as "+02:00". Used as long as the time zone of the location is unknown. */
  offset?: string;
}

const minute = 60_000;
const day = 24 * 60 * minute;

/**
 * The function that returns the name of the time zone at a location. Null until the table of time zones is loaded.
 * Until then, the place's `offset` or the phone's time zone applies; afterwards all visible times update.
 */
const zoneLookUp = signal<((lat: number, lon: number) => string) | null>(null);
export const setZoneLookUp = zoneLookUp.set;

/**
 * Returns the local time at a place, to compare it with other local times or to calculate with it. The result
 * pretends to be in UTC, which has no summer time, so that no hour is skipped or occurs twice.
 */
export function wallClock(place: Place | null | undefined, moment: Date | number): dayjs.Dayjs {
  return dayjs.utc(+moment + offsetAt(zoneOf(place), +moment) * minute);
}

/**
 * Returns the local time at a place, to format it in the user's language or with its offset from UTC ("Z"). The result
 * offers only `format` and `hour`, since the library's other methods would return wrong hours.
 */
export function clockAt(place: Place | null | undefined, moment: Date | number): Pick<dayjs.Dayjs, 'format' | 'hour'> {
  const clock = wallClock(place, moment).locale(language());
  return clock.utcOffset(offsetAt(zoneOf(place), +moment), true);
}

/** Returns the date at a place: "2026-05-06". */
export function dateAt(place: Place | null | undefined, moment: Date | number): string {
  return wallClock(place, moment).format('YYYY-MM-DD');
}

/** Returns the date at a place. The hours before 6:00 count as part of the day before. */
export function dayOf(moment: Date | string | number, place?: Place | null): string {
  return wallClock(place, new Date(moment)).subtract(6, 'hour').format('YYYY-MM-DD');
}

/**
 * Converts a local time at a place, given as a date and the minutes since midnight, into a `Date`. If the time occurs
 * twice, because summer time ends, returns the first occurrence. If the time is skipped, because summer time begins,
 * returns the time an hour later.
 */
export function momentAt(place: Place | null | undefined, date: string, minutes: number): Date {
  const zone = zoneOf(place);
  const wanted = Date.parse(date) + minutes * minute;
  const [before, after] = [wanted - day, wanted + day].map((moment) => offsetAt(zone, moment));
  const [early, late] = [before, after].map((offset) => wanted - offset * minute);
  const isChanged = offsetAt(zone, early) !== before && offsetAt(zone, late) === after;
  return new Date(isChanged ? late : early);
}

/**
 * Formatters by the name of their time zone. Each of them writes the zone's offset from UTC. They are cached, since
 * creating a formatter is slow.
 */
const zones = new Map<string, Intl.DateTimeFormat>();

/**
 * Returns the formatter for a place's time zone, or the place's `offset` if the zone is unknown. Undefined means the
 * phone's time zone.
 */
function zoneOf(place: Place | null | undefined): Intl.DateTimeFormat | string | undefined {
  const { lat, lon } = place?.location ?? {};
  const lookUpZone = zoneLookUp();
  // Records have the coordinates 0, 0 if their location is unknown.
  if (!lat || !lon || !lookUpZone) return place?.offset;
  try {
    const name = lookUpZone(lat, lon);
    const zone = zones.get(name) ?? new Intl.DateTimeFormat('en', { timeZone: name, timeZoneName: 'longOffset' });
    zones.set(name, zone);
    return zone;
  } catch {
    // The coordinates don't exist, or the phone is too old to know the name of the time zone.
    return place?.offset;
  }
}

/** Returns the offset from UTC in minutes. */
function offsetAt(zone: Intl.DateTimeFormat | string | undefined, moment: number): number {
  // For an invalid date, this returns NaN, and the app shows "Invalid Date". A formatter would throw an error.
  if (!zone || isNaN(moment)) return -new Date(moment).getTimezoneOffset();
  // Read the offset at the end of a text such as "+02:00" or "5/6/2026, GMT+02:00".
  const text = typeof zone === 'string' ? zone : zone.format(moment);
  const [, sign, hours, minutes] = /([+-])(\d\d):(\d\d)$/.exec(text) ?? [];
  return sign ? Number(`${sign}1`) * (Number(hours) * 60 + Number(minutes)) : 0;
}
