/** How users book at a venue: by choosing a time with a free table, by phone, by e-mail, or by a request. */
export type BookingConfigType = 'BOOKING' | 'PHONE' | 'EMAIL' | 'ENQUIRY';

/** The system that takes a venue's bookings: an outside provider, the venue's website, e-mail or this app. */
export type BookingProvider =
  | 'DESIGNMYNIGHT'
  | 'OPENTABLE'
  | 'RESDIARY'
  | 'SEVENROOMS'
  | 'RESY'
  | 'TOCK'
  | 'DINEPLAN'
  | 'TABLEAGENT'
  | 'NOWBOOKIT'
  | 'OBEE'
  | 'WEB_URL'
  | 'EMAIL'
  | 'ZELK';

export interface BookingType {
  title?: string | null;
  desc?: string | null;
}

export interface ServiceCategory {
  title?: string | null;
  color?: string | null;
  status?: string | null;
}

export interface BookingShift {
  shiftCategory?: ServiceCategory | null;
  days?: number[] | null;
  startDate?: string | null;
  endDate?: string | null;
  times?: string[] | null;
  durationPerTable?: TableDuration[] | null;
  status?: string | null;
}

export interface TableDuration {
  guests?: number | null;
  durationInMinutes?: number | null;
}

export interface BookingConfig {
  type?: BookingConfigType | null;
  bookingProvider?: BookingProvider | null;
  /** The venue's id or path on the booking provider's website, or the whole web address. */
  bookingProviderUsername?: string | null;
  bookingProviderUsernameBackup?: string | null;
  bookingPhoneNumber?: string | null;
  bookingEmails?: string[] | null;
  /** Whether bookings are confirmed automatically, without the venue. */
  canAutoBook?: boolean | null;
  bookingDurationMins?: number | null;
  areas?: string[] | null;
  serviceCategories?: ServiceCategory[] | null;
  bookingTypes?: BookingType[] | null;
  shifts?: BookingShift[] | null;
}
