import type { Entity } from './entity';

export interface CardLinkMetadata {
  userId?: string | null;
  publisherId?: string | null;
  brandId?: string | null;
  entityId?: string | null;
  title?: string | null;
  gender?: string | null;
  dob?: string | null;
  cognitoUsername?: string | null;
}

export interface TransactionLocation {
  id?: string;
  address?: string | null;
  city?: string | null;
  countryCode?: string | null;
  postcode?: string | null;
  timezone?: string | null;
  geolocation?: string | null;
  metadata?: CardLinkMetadata | null;
}

export interface TransactionBrand {
  id?: string;
  name?: string | null;
  logoURL?: string | null;
  metadata?: CardLinkMetadata | null;
}

/** A payment with a linked card, or loyalty points spent. */
export interface CardTransactions {
  id?: string;
  userId?: string | null;
  owner?: string | null;
  entityId?: string | null;
  publisherId?: string | null;
  /** The ids of the user and the venue, joined by "#". */
  userEntityId?: string | null;
  /** The ids of the user and the publisher, joined by "#". */
  userPublisherId?: string | null;
  /** "POINTS_SPEND" if the user spent loyalty points. */
  type?: string | null;
  amount?: number | null;
  currency?: string | null;
  cleared?: boolean | null;
  offer?: string | null;
  ttl?: number | null;
  created?: string | null;
  updated?: string | null;
  datetime?: string | null;
  location?: TransactionLocation | null;
  brand?: TransactionBrand | null;
  entity?: Entity | null;
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    /** The user's card payments and spent loyalty points. Only the first page is saved on the device. */
    'user-transactions': CardTransactions;
  }
}
