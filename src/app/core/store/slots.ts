// The types below need at least one declared list to compile. This import declares the list "cities", in case a spec
// file imports no other.
import type {} from 'app/api/models/city';
import type { Location } from 'app/api/models/location';
import type { PagedList } from 'app/api/models/paged-list';
import type { AppState } from '../device/app';
import type { CounterTable } from './badge-counts';

// The interfaces below list the store's slots by name, with the types of their values. The file of a record type adds
// the record's own slots:
// declare module 'app/core/store/slots' { interface ListSlots { cities: City } }

/** The store's lists by name, with the type of their items. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- the files of the records add the members
export interface ListSlots {}

/**
 * The lists of the signed-in user's records. Change them only through `UserCollectionsService`. Any other change is
 * lost if the list is being reloaded at the same time.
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
/** The lists that any code may change directly in the store: all except those of `UserListName`. */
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
  /** Whether the signed-in user still has to complete the onboarding. */
  'first-steps': boolean;
  /** Whether the user has chosen on the welcome page to continue as a guest. */
  'looks-around': boolean;
  /** Whether the app has found no city to show. The tabs then show an error instead of their lists. */
  'geolocation-error': boolean;
  /** The number of event pages opened, increased by `incrementCount`. */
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
  /** "true" once the user has completed the onboarding. */
  'zelk-setup-complete': string;
}

/** The slots by kind, with the names under which the preferences save them. */
export interface SavedSlots {
  list: { [Name in keyof ListSlots]: PagedList<ListSlots[Name]> };
  object: ObjectSlots;
  key: { [Name in keyof KeySlots as `key-${Name}`]: KeySlots[Name] };
}

export type SlotKind = keyof SavedSlots;
