import type { City, CityArea } from 'app/api/models/city';
import type { Location } from 'app/api/models/location';

/** The user's last known position. */
export interface UserPosition extends Location {
  timestamp: Date;
  /** Set if this is the centre of a city instead of the user's real position. */
  fromCity?: true;
}

/** The user's surroundings, which the app can show in place of a city. */
export interface AroundMeCity extends Pick<City, 'config'> {
  title: 'around me';
  id?: 'around_me';
  location: Location;
  nearestCity?: string;
  nearestCityDistance?: number;
  displayTitle?: string;
}

/** A place anywhere in the world that the user has found with the external map service. */
export interface WebPlaceCity extends Pick<City, 'config'> {
  title: string;
  isFromGoogle: true;
  location: Location;
}

/**
 * The last city that the user chose, or the user's surroundings: the store object `lastMainCitySelected`. Never an area
 * of a city or a place from the external map service.
 */
export type MainCity = (City & { displayTitle?: string; nearestCity?: string }) | AroundMeCity;

/** The place whose venues and events the app shows: the value of the store object `city`. */
export type ActiveCity = MainCity | (CityArea & Pick<City, 'config'>) | WebPlaceCity;

export const isAroundMe = (city: ActiveCity | null | undefined): city is AroundMeCity => city?.title === 'around me';

export const isWebPlace = (city: ActiveCity | null | undefined): city is WebPlaceCity =>
  !!city && 'isFromGoogle' in city && city.isFromGoogle;

export const isArea = (city: ActiveCity | null | undefined): city is CityArea =>
  !!city && 'parentCity' in city && !!city.parentCity;

/**
 * The area that a venue search filters by; null for a whole city. Also null for an area that contains smaller areas,
 * because a venue's record names only the smallest one.
 */
export const areaToSearchIn = (city: ActiveCity | null | undefined): string | null =>
  isArea(city) && !city.areas?.length ? city.title : null;

/**
 * The city that a search for venues or events filters by. Undefined for the user's surroundings and for a place from
 * the external map service.
 */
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
