/** A position on the map, in degrees of latitude and longitude. */
export interface Location {
  /**
   * Both coordinates are required and can't be null, so a position is either complete or missing
   * as a whole. 0 is a valid coordinate: test the object, not the truthiness of its numbers.
   */
  lat: number;
  lon: number;
}

export interface Address {
  title?: string | null;
  streetNameNumber?: string | null;
  addressLine1?: string | null;
  addressLine2?: string | null;
  addressLine3?: string | null;
  city?: string | null;
  province?: string | null;
  country?: string | null;
  postcode?: string | null;
}

export interface Country {
  name?: string | null;
  flag?: string | null;
  alpha2Code?: string | null;
  alpha3Code?: string | null;
  callingCodes?: string[] | null;
  timezones?: string[] | null;
  region?: string | null;
}
