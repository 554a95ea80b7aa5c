/** The venue where the user last checked in. */
export interface VenueCheckIn {
  entityTitle?: string | null;
  logo?: string | null;
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    'current-venue-check-in': VenueCheckIn;
  }
}
