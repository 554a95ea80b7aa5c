import type { City, CityArea } from 'app/api/models/city';
import type { Location } from 'app/api/models/location';

/** The last position that the device gave. */
export interface UserPosition extends Location {
  timestamp: Date;
  /** Set when this is the middle of a city and not where the user is. */
  fromCity?: true;
}

/** The user's own surroundings. */
export interface AroundMeCity extends Pick<City, 'config'> {
  title: 'around me';
  id?: 'around_me';
  location: Location;
  nearestCity?: string;
  nearestCityDistance?: number;
  displayTitle?: string;
}

/** A place picked from the web place search. */
export interface WebPlaceCity extends Pick<City, 'config'> {
  title: string;
  isFromGoogle: true;
  location: Location;
}

/** The last city that the user chose, never an area or a web place: the store object `lastMainCitySelected`. */
export type MainCity = (City & { displayTitle?: string; nearestCity?: string }) | AroundMeCity;

/** The place whose venues and events the app shows: the value of the store object `city`. */
export type ActiveCity = MainCity | (CityArea & Pick<City, 'config'>) | WebPlaceCity;

export const isAroundMe = (city: ActiveCity | null | undefined): city is AroundMeCity => city?.title === 'around me';

export const isWebPlace = (city: ActiveCity | null | undefined): city is WebPlaceCity =>
  !!city && 'isFromGoogle' in city && city.isFromGoogle;

export const isArea = (city: ActiveCity | null | undefined): city is CityArea =>
  !!city && 'parentCity' in city && !!city.parentCity;

/** The title that venues name as their area; none for a district, whose venues name the areas that it holds. */
export const areaToSearchIn = (city: ActiveCity | null | undefined): string | null =>
  isArea(city) && !city.areas?.length ? city.title : null;

/** The title that venues and events name as their city; none for the user's surroundings and for a web place. */
export function cityToSearchIn(city: ActiveCity | null | undefined): string | undefined {
  if (isAroundMe(city) || isWebPlace(city)) return undefined;
  return (isArea(city) ? city.parentCity : city?.title) ?? undefined;
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    city: ActiveCity;
    lastMainCitySelected: MainCity;
    position: UserPosition;
  }
}
