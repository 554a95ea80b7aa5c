import type { ItemType, RecordStatus } from '../enums/app-enums';
import type { Entity } from './entity';
import type { Event } from './event';
import type { PagedList } from './paged-list';
import type { User } from './user';

export interface ArtistBookingNotes {
  isEquiptmentProvided?: boolean | null;
  isBirthday?: boolean | null;
  isBrandEvent?: boolean | null;
  BrandDetails?: string | null;
  genresRequired?: string[] | null;
  equiptmentRequired?: string[] | null;
}

/** A booking or a booking request of a user at a venue. */
export interface Bookings {
  id?: string;
  userId?: string | null;
  userName?: string | null;
  userEmail?: string | null;
  userPhone?: string | null;
  entityId?: string | null;
  entityTitle?: string | null;
  /** The id of the publisher that owns the venue. */
  publisher?: string | null;
  bookingType?: string | null;
  /** The start of the booking, as ISO text with the offset of the time zone. */
  dateTime?: string | null;
  /** The start of the booking, in milliseconds. */
  dateTimestamp?: number | null;
  dateString?: string | null;
  timeString?: string | null;
  people?: number | null;
  durationInMinutes?: number | null;
  /** The id of the booked table; "na" for a booking request. */
  tableId?: string | null;
  /** "PENDING" until the venue confirms the booking. */
  status?: RecordStatus | null;
  confirmed?: boolean | null;
  notes?: string | null;
  venueNotes?: string | null;
  provider?: string | null;
  artistId?: string | null;
  artistBookingNotes?: ArtistBookingNotes | null;
  paymentStatus?: string | null;
  owner?: string | null;
  owners?: string[] | null;
  ttl?: number | null;
  createdAt?: number | null;
  updatedAt?: number | null;
  entity?: Entity | null;
  user?: User | null;
}

export interface TableExtra {
  quantity?: number | null;
  title?: string | null;
  description?: string | null;
}

export interface TableAvailability {
  startTime?: string | null;
  endTime?: string | null;
}

/** A table of a venue or of an event. */
export interface BookableTable {
  id?: string;
  title?: string | null;
  tableNumber?: string | null;
  area?: string | null;
  capacity?: number | null;
  minPeople?: number | null;
  maxPeople?: number | null;
  price?: number | null;
  includes?: TableExtra[] | null;
  disclaimer?: string | null;
  instructions?: string | null;
  quantityAvailable?: number | null;
  tablesBooked?: number | null;
  parentType?: ItemType | null;
  /**
   * A table belongs to a venue, an event or a repeating event. The id of that record is set, and the other two are
   * "na".
   */
  entityId?: string | null;
  eventId?: string | null;
  repeatEventId?: string | null;
  availability?: TableAvailability[] | null;
  status?: RecordStatus | null;
  ttl?: number | null;
  owner?: string | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  entity?: Entity | null;
  event?: Event | null;
  bookings?: PagedList<Bookings> | null;
}

/** A user's request for a table at an event. */
export interface TableBookingRequest {
  id?: string;
  userId?: string | null;
  eventId?: string | null;
  tableId?: string | null;
  status?: RecordStatus | null;
  paid?: boolean | null;
  amountPaid?: number | null;
  message?: string | null;
  owners?: string[] | null;
  table?: BookableTable | null;
  createdAt?: number | null;
  updatedAt?: number | null;
  /** Set by the app, to tell table requests from bookings in a list that contains both. */
  type?: 'TABLE';
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    userBookings: Bookings;
    userTables: TableBookingRequest;
  }
}
