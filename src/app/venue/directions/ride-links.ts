/*
 * Builds links that hand a destination to ride services. Uber and Gett start from `my_location`,
 * but Lyft gets explicit coordinates, so its caller must already know the starting point.
 */
import type { Location } from 'app/api/models/location';
import { environment } from 'environments/environment';

/**
 * The fixed part is already percent-encoded; encoding it again would turn `%20` into `%2520`. An
 * `&` in the place becomes `%26`, so it can't begin another parameter.
 */
const nameOfRide = (place: string) => `Zelk%20Ride%20-%20${encodeURIComponent(place)}`;

/** What follows the address of Uber's app or of its web page. */
export const uberRide = ({ lat, lon }: Location, place: string) =>
  `&pickup=my_location&dropoff[latitude]=${lat}&dropoff[longitude]=${lon}&dropoff[nickname]=${nameOfRide(place)}`;

export const lyftLink = (from: Location, to: Location) =>
  `https://www.lyft.com/ride?id=lyft&profile=personal&partner=${environment.lyftPartnerId}` +
  `&pickup[latitude]=${from.lat}&pickup[longitude]=${from.lon}` +
  `&destination[latitude]=${to.lat}&destination[longitude]=${to.lon}`;

export const gettLink = ({ lat, lon }: Location, place: string) =>
  `gett://order?pickup=my_location&dropoff_latitude=${lat}&dropoff_longitude=${lon}&dropoff_poi_name=${nameOfRide(place)}`;
