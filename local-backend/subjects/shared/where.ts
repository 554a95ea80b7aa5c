import { inOrder, type SearchSort } from '../../graphql/lists.ts';
import type { StoredRecord } from '../../record-store.ts';

export interface Location {
  lat: number;
  lon: number;
}

/** The area of a search. Null and empty fields are ignored. */
export interface Where {
  city?: string | null;
  area?: string | null;
  /** The centre of a circle with the radius `km`. The circle is ignored if `location` or `km` is missing. */
  location?: Location | null;
  km?: number | null;
}

export function isThere(record: StoredRecord, { city, area, location, km }: Where): boolean {
  if (city && record.city !== city) return false;
  if (area && record.area !== area) return false;
  if (!location || !km) return true;
  const own = record.location as Location | null;
  return Boolean(own) && kmBetween(own!, location) <= km;
}

/**
 * Sorts records by the given field, or by distance if the field is "location". By default, the records with the highest
 * `score` come first.
 */
export function sorted(found: StoredRecord[], sort?: SearchSort | null, from?: Location | null): StoredRecord[] {
  const { field, direction } = sort ?? {};
  if (field === 'location' && from) {
    return inOrder(found, ({ location }) => location && kmBetween(location as Location, from), direction);
  }
  if (field && field !== 'location') return inOrder(found, (record) => record[field], direction);
  return inOrder(found, ({ score }) => score, 'desc');
}

function kmBetween(a: Location, b: Location): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const halfChord =
    Math.sin(radians(b.lat - a.lat) / 2) ** 2 +
    Math.cos(radians(a.lat)) * Math.cos(radians(b.lat)) * Math.sin(radians(b.lon - a.lon) / 2) ** 2;
  return 2 * 6371 * Math.asin(Math.sqrt(halfChord));
}
