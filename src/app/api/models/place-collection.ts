import type { RecordStatus } from '../enums/app-enums';
import type { Entity } from './entity';
import type { Location } from './location';
import type { PagedList } from './paged-list';
import type { User } from './user';

/** A user's list of places, or their plan for a day. */
export interface PlaceCollection {
  id?: string;
  userId?: string | null;
  username?: string | null;
  title?: string | null;
  description?: string | null;
  headerImg?: string | null;
  city?: string | null;
  cities?: string[] | null;
  area?: string | null;
  areas?: string[] | null;
  location?: Location | null;
  /**
   * "true" if the list is public, "false" if it was public before, null if it never was. The backend may return "false"
   * in place of null: `correctIsPublic` corrects that.
   */
  isPublic?: string | null;
  status?: RecordStatus | null;
  /** The user names of the accounts that may change the list. */
  owners?: string[] | null;
  securityCode?: string | null;
  /** The date of the plan, if the list is a plan for a day. */
  dateTime?: string | null;
  saved?: number | null;
  views?: number | null;
  shared?: number | null;
  likes?: number | null;
  score?: number | null;
  venueCount?: number | null;
  lockCriteria?: string | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  /** The places in the list. */
  collectionLink?: PagedList<PlaceCollectionEntity> | null;
  /** The members of the list. */
  users?: PagedList<UserWishListLink> | null;
}

/** A place in a list. */
export interface PlaceCollectionEntity {
  id?: string;
  listId?: string | null;
  entityId?: string | null;
  orderIndex?: number | null;
  /** The ids of the list's members who have been to the place. */
  usersVisited?: string[] | null;
  images?: string[] | null;
  owner?: string | null;
  owners?: string[] | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  entity?: Entity | null;
  list?: PlaceCollection | null;
}

/** A user's membership of a list. */
export interface UserWishListLink {
  id?: string;
  userId?: string | null;
  listId?: string | null;
  remminderSet?: boolean | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  list?: PlaceCollection | null;
  user?: User | null;
}

/** A list by another user that the user has saved. */
export interface UserSavedItem {
  id?: string;
  userId?: string | null;
  type?: string | null;
  itemId?: string | null;
  title?: string | null;
  image?: string | null;
  authorId?: string | null;
  author?: string | null;
  createdAt?: string | null;
  updatedAt?: string | null;
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    userPlacesLists: UserWishListLink;
    'saved-items': UserSavedItem;
  }

  interface ObjectSlots {
    /** The list that the user is opening. It is stored here so that the list's page can show it immediately. */
    currentList: PlaceCollection;
  }
}
