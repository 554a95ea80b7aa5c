// A test by itself sees few records' files; the store needs one list that holds something.
import type {} from 'app/api/models/city';
import type { Location } from 'app/api/models/location';
import type { PagedList } from 'app/api/models/paged-list';
import type { AppState } from '../device/app';
import type { CounterTable } from './badge-counts';

// The store's slots by name, with the type that each holds. Slots of a record are declared in the record's own file:
// declare module 'app/core/store/slots' { interface ListSlots { cities: City } }

/** The type of a list's items. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- the records' files declare them all
export interface ListSlots {}

/**
 * The lists of what belongs to the signed-in user. Only `UserCollectionsService` adds to them, changes and removes: what
 * is changed past it while a list is being read is lost with the answer.
 */
export type UserListName =
  | 'userBookings'
  | 'userTables'
  | 'userEvents'
  | 'userTickets'
  | `userTickets-${string}`
  | 'userOffers'
  | 'userLoyalty'
  | 'userPlaces'
  | 'userPlacesLists'
  | 'saved-items';
/** All other lists. */
export type SharedListName = Exclude<keyof ListSlots, UserListName>;

export interface ObjectSlots {
  appState: AppState;
  counterStore: CounterTable;
  userCity: string;
  userCountry: string;
  userLocation: Location;
}

export interface KeySlots {
  /** Nothing until it is known whether somebody is signed in. */
  authenticated: boolean;
  /** The signed-in user has still to go through the first steps. */
  'first-steps': boolean;
  /** The user goes on as a guest, who was asked to sign in. */
  'looks-around': boolean;
  /** The start found no city to show. */
  'geolocation-error': boolean;
  /** Counted by `incrementCount`. */
  'event-page-view': number;
  'place-page-view': number;
  isOffline: boolean;
  openedWithDynamiclink: boolean;
  'planning-day-active': boolean;
  /** The name under which the phone gets push notifications. */
  pushToken: string;
  /** The user allows entries in the phone's calendar. */
  'zelk-calendar': boolean;
  'zelk-location': boolean;
  /** "true" once the user has been through the first steps. */
  'zelk-setup-complete': string;
}

/** The slots as the preferences name them. */
export interface SavedSlots {
  list: { [Name in keyof ListSlots]: PagedList<ListSlots[Name]> };
  object: ObjectSlots;
  key: { [Name in keyof KeySlots as `key-${Name}`]: KeySlots[Name] };
}

export type SlotKind = keyof SavedSlots;
