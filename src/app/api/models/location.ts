/** A point in degrees. */
export interface Location {
  lat: number;
  lon: number;
}
