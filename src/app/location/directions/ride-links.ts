import type { Location } from 'app/api/models/location';
import { environment } from 'environments/environment';

const nameOfRide = (place: string) => `Zelk%20Ride%20-%20${encodeURIComponent(place)}`;

/** A link that orders a ride. It opens Uber's app or its web page, depending on `start`, the beginning of the link. */
export const getUberUrl = (start: string, { lat, lon }: Location, place: string) =>
  `${start}&pickup=my_location&dropoff[latitude]=${lat}&dropoff[longitude]=${lon}&dropoff[nickname]=${nameOfRide(place)}`;

export const getLyftUrl = (from: Location, to: Location) =>
  `https://www.lyft.com/ride?id=lyft&profile=personal&partner=${environment.lyftPartnerId}` +
  `&pickup[latitude]=${from.lat}&pickup[longitude]=${from.lon}` +
  `&destination[latitude]=${to.lat}&destination[longitude]=${to.lon}`;

export const getGettUrl = ({ lat, lon }: Location, place: string) =>
  `gett://order?pickup=my_location&dropoff_latitude=${lat}&dropoff_longitude=${lon}&dropoff_poi_name=${nameOfRide(place)}`;
