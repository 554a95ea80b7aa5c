import { signal } from '@angular/core';
import type { Location } from 'app/api/models/location';
import { language } from 'app/core/language/texts';
import utc from 'dayjs/esm/plugin/utc';
import { dayjs } from './dates';

dayjs.extend(utc);

/** By whose clock an hour is meant: a venue, an event, a city. Where neither is known, the phone's clock holds. */
export interface Place {
  location?: Location | null;
  /** "+02:00", when only that is left of the place. */
  offset?: string;
}

const minute = 60_000;
const day = 24 * 60 * minute;

/** Names the zone of coordinates. Until its table is there, the phone's clock holds; then all times are drawn anew. */
const zoneLookUp = signal<((lat: number, lon: number) => string) | null>(null);
export const setZoneLookUp = zoneLookUp.set;

/**
 * What the clock on a place's wall shows, to be compared with others of its kind: it counts as if it stood in UTC, where
 * no hour is left out or comes twice.
 */
export function wallClock(place: Place | null | undefined, moment: Date | number): dayjs.Dayjs {
  return dayjs.utc(+moment + offsetAt(zoneOf(place), +moment) * minute);
}

/**
 * What the clock on a place's wall shows, to be read or written in the user's language, also with its offset ("Z").
 * It can do no more, since copies of it would show other hours.
 */
export function clockAt(place: Place | null | undefined, moment: Date | number): Pick<dayjs.Dayjs, 'format' | 'hour'> {
  const clock = wallClock(place, moment).locale(language());
  return clock.utcOffset(offsetAt(zoneOf(place), +moment), true);
}

/** The date at a place: "2026-05-06". */
export function dateAt(place: Place | null | undefined, moment: Date | number): string {
  return wallClock(place, moment).format('YYYY-MM-DD');
}

/** The date at a place that a moment belongs to: the night counts as part of the day before. */
export function dayOf(moment: Date | string | number, place?: Place | null): string {
  return wallClock(place, new Date(moment)).subtract(6, 'hour').format('YYYY-MM-DD');
}

/**
 * When the clock on a place's wall is so many minutes past the midnight with which the date begins. Of an hour that
 * comes twice it is the first one; instead of one that is left out, it is the next.
 */
export function momentAt(place: Place | null | undefined, date: string, minutes: number): Date {
  const zone = zoneOf(place);
  const wanted = Date.parse(date) + minutes * minute;
  const [before, after] = [wanted - day, wanted + day].map((moment) => offsetAt(zone, moment));
  const [early, late] = [before, after].map((offset) => wanted - offset * minute);
  const isChanged = offsetAt(zone, early) !== before && offsetAt(zone, late) === after;
  return new Date(isChanged ? late : early);
}

/** What writes the offset of a zone, by the zone's name. Making one takes long. */
const zones = new Map<string, Intl.DateTimeFormat>();

/** Undefined stands for the phone's own zone. */
function zoneOf(place: Place | null | undefined): Intl.DateTimeFormat | string | undefined {
  const { lat, lon } = place?.location ?? {};
  const lookUpZone = zoneLookUp();
  // Nothing stands at 0, 0: so records say that they don't know the place.
  if (!lat || !lon || !lookUpZone) return place?.offset;
  try {
    const name = lookUpZone(lat, lon);
    const zone = zones.get(name) ?? new Intl.DateTimeFormat('en', { timeZone: name, timeZoneName: 'longOffset' });
    zones.set(name, zone);
    return zone;
  } catch {
    // There are no such coordinates, or the phone is older than the zone's name.
    return place?.offset;
  }
}

/** How many minutes the clocks are ahead of UTC. */
function offsetAt(zone: Intl.DateTimeFormat | string | undefined, moment: number): number {
  // What is no moment becomes "Invalid Date", while a zone would throw.
  if (!zone || isNaN(moment)) return -new Date(moment).getTimezoneOffset();
  // "5/6/2026, GMT+02:00"
  const text = typeof zone === 'string' ? zone : zone.format(moment);
  const [, sign, hours, minutes] = /([+-])(\d\d):(\d\d)$/.exec(text) ?? [];
  return sign ? Number(`${sign}1`) * (Number(hours) * 60 + Number(minutes)) : 0;
}
