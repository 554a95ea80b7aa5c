import type { Location } from 'app/api/models/location';

/** Some records call the longitude `lng` instead of `lon`. */
type Point = { lat: number; lon?: number; lng?: number };

const earthRadiusInKm = 6371;

export const degr2rad = (degrees: number) => (degrees * Math.PI) / 180;
export const rad2degr = (radians: number) => (radians * 180) / Math.PI;

/** Great-circle distance in whole kilometres, rounded up. */
export function haversineDistance(a: Point, b: Point, useLng = false): number {
  const longitude = (point: Point) => (useLng ? point.lng : point.lon) ?? NaN;
  const dLat = degr2rad(b.lat - a.lat);
  const dLon = degr2rad(longitude(b) - longitude(a));
  const h = Math.sin(dLat / 2) ** 2 + Math.cos(degr2rad(a.lat)) * Math.cos(degr2rad(b.lat)) * Math.sin(dLon / 2) ** 2;
  return Math.ceil(earthRadiusInKm * 2 * Math.atan2(Math.sqrt(h), Math.sqrt(1 - h)));
}

/** Distance in miles, in kilometres ("K") or in nautical miles ("N"), not rounded. */
export function distanceBetweenCoords(lat1: number, lon1: number, lat2: number, lon2: number, unit?: 'K' | 'N') {
  const [a, b, theta] = [degr2rad(lat1), degr2rad(lat2), degr2rad(lon1 - lon2)];
  const cosine = Math.sin(a) * Math.sin(b) + Math.cos(a) * Math.cos(b) * Math.cos(theta);
  const miles = rad2degr(Math.acos(Math.min(cosine, 1))) * 60 * 1.1515;
  if (unit === 'K') return miles * 1.609344;
  return unit === 'N' ? miles * 0.8684 : miles;
}

/** The geographic midpoint of one or more places. */
export function findMindPointOfLocations(places: { location: Location }[]): Location {
  let [x, y, z] = [0, 0, 0];
  for (const { location } of places) {
    const [lat, lon] = [degr2rad(location.lat), degr2rad(location.lon)];
    x += Math.cos(lat) * Math.cos(lon);
    y += Math.cos(lat) * Math.sin(lon);
    z += Math.sin(lat);
  }
  return { lat: rad2degr(Math.atan2(z, Math.hypot(x, y))), lon: rad2degr(Math.atan2(y, x)) };
}
