import type { RecordStatus } from '../enums/app-enums';
import type { Location } from './location';

export interface CityArea {
  title: string;
  /** The title of the larger area that contains this one. A top-level area has none. */
  parentArea?: string | null;
  location?: Location | null;
  images?: string[] | null;
  /** Title of the city that the area belongs to; set by the app. */
  parentCity?: string;
  /** The smaller areas inside this area; set by the app when it groups a city's areas. */
  areas?: CityArea[];
}

/** The sections of the app that are available in a city. */
export interface CityConfig {
  events?: boolean | null;
  places?: boolean | null;
  zodavur?: boolean | null;
}

export interface City {
  id?: string;
  title?: string | null;
  city?: string | null;
  description?: string | null;
  country?: string | null;
  continent?: string | null;
  status?: RecordStatus | null;
  location?: Location | null;
  areas?: CityArea[] | null;
  config?: CityConfig | null;
  currency?: string | null;
  timezoneOffset?: number | null;
  venueCount?: number | null;
  isZelkfluencerCity?: boolean | null;
  images?: string[] | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  /** The distance from the user to the city, in kilometres; set by the app when it sorts the cities. */
  distanceToUser?: number;
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    cities: City;
  }
}
