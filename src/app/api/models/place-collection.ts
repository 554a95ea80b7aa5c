import type { RecordStatus } from '../enums/app-enums';
import type { Entity } from './entity';
import type { Location } from './location';
import type { PagedList } from './paged-list';
import type { User } from './user';

/** A list of places, or the plan of a day. */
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
   * "true" for a public list; "false" for one that is no longer public. Lists that never were public have
   * null, or "false" as well: see `correctIsPublic`.
   */
  isPublic?: string | null;
  status?: RecordStatus | null;
  /** The user names that may change the list. */
  owners?: string[] | null;
  securityCode?: string | null;
  /** The day of a day plan. */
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
  /** The places. */
  collectionLink?: PagedList<PlaceCollectionEntity> | null;
  /** The members. */
  users?: PagedList<UserWishListLink> | null;
}

/** A place in a list. */
export interface PlaceCollectionEntity {
  id?: string;
  listId?: string | null;
  entityId?: string | null;
  orderIndex?: number | null;
  /** Ids of the members who have been there. */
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

/** Another user's list that the user saved. */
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
    /** The list that is being opened, so that its page can show it immediately. */
    currentList: PlaceCollection;
  }
}
