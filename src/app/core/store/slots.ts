// The store's types need at least one list. A single spec file may be compiled without the other files that declare
// lists.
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
 * The lists of the signed-in user's records. Change them only through `UserCollectionsService`: if a list is being
 * reloaded, its response overwrites all other changes.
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
  /** Whether a user is signed in. Null until that is known. */
  authenticated: boolean;
  /** Whether the signed-in user still has to complete the first steps. */
  'first-steps': boolean;
  /** Whether a guest who was asked to sign in continues without. */
  'looks-around': boolean;
  /** Whether the app found no city to show at the start. */
  'geolocation-error': boolean;
  /** Counted by `incrementCount`. */
  'event-page-view': number;
  'place-page-view': number;
  isOffline: boolean;
  openedWithDynamiclink: boolean;
  'planning-day-active': boolean;
  /** The token with which the backend sends push notifications to this phone. */
  pushToken: string;
  /** Whether the user allows the app to add entries to the phone's calendar. */
  'zelk-calendar': boolean;
  'zelk-location': boolean;
  /** "true" once the user has been through the first steps. */
  'zelk-setup-complete': string;
}

/** The slots by kind, with the names under which the preferences save them. */
export interface SavedSlots {
  list: { [Name in keyof ListSlots]: PagedList<ListSlots[Name]> };
  object: ObjectSlots;
  key: { [Name in keyof KeySlots as `key-${Name}`]: KeySlots[Name] };
}

export type SlotKind = keyof SavedSlots;
