import lookUpZone from '@photostructure/tz-lookup';
import type { Location } from 'app/api/models/location';
import { language } from 'app/core/language/texts';
import utc from 'dayjs/esm/plugin/utc';
import { dayjs } from './dates';

dayjs.extend(utc);

/** A venue. Where neither is known, the phone's clock holds. */
export interface Place {
  location?: Location | null;
  /** "+02:00", when only that is left of the place. */
  offset?: string;
}

const minute = 60_000;
const day = 24 * 60 * minute;

/**
 * What the clock on a place's wall shows, to be read or written in the user's language, also with its offset ("Z").
 * It can do no more, since copies of it would show other hours.
 */
export function clockAt(place: Place | null | undefined, moment: Date | number): Pick<dayjs.Dayjs, 'format' | 'hour'> {
  const offset = offsetAt(zoneOf(place), +moment);
  // Kept in UTC: of the phone's own hours one is missing on the day when its clocks go forward.
  const clock = dayjs.utc(+moment + offset * minute).locale(language());
  return clock.utcOffset(offset, true);
}

/** The date at a place: "2026-05-06". */
export function dateAt(place: Place | null | undefined, moment: Date | number): string {
  return clockAt(place, moment).format('YYYY-MM-DD');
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
  // Nothing stands at 0, 0: so records say that they don't know the place.
  if (!lat || !lon) return place?.offset;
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
  if (!zone) return -new Date(moment).getTimezoneOffset();
  // "5/6/2026, GMT+02:00"
  const text = typeof zone === 'string' ? zone : zone.format(moment);
  const [, sign, hours, minutes] = /([+-])(\d\d):(\d\d)$/.exec(text) ?? [];
  return sign ? Number(`${sign}1`) * (Number(hours) * 60 + Number(minutes)) : 0;
}
