import type { City, CityArea } from 'app/api/models/city';
import type { Location } from 'app/api/models/location';

/** The last position that the device gave. */
export interface UserPosition extends Location {
  timestamp: Date;
}

/** The user's own surroundings. */
export interface AroundMeCity extends Pick<City, 'config'> {
  title: 'around me';
  id?: 'around_me';
  location: Location;
  nearestCity?: string;
  nearestCityDistance?: number;
  displayTitle?: string;
  userHasMoved?: boolean;
}

/** A place picked from the web place search. */
export interface WebPlaceCity extends Pick<City, 'config'> {
  title: string;
  isFromGoogle: true;
  location: Location;
}

/** The place whose venues and events the app shows: the value of the store object `city`. */
export type ActiveCity =
  | (City & { displayTitle?: string; nearestCity?: string })
  | (CityArea & Pick<City, 'config'>)
  | AroundMeCity
  | WebPlaceCity;
