import type { RecordStatus, SubscriptionType } from '../enums/app-enums';
import type { Entity } from './entity';
import type { Publisher } from './publisher';

/** A user's follow of a venue or a promoter. */
export interface Subscriber {
  id?: string;
  userId?: string | null;
  type?: SubscriptionType | null;
  /** The id of the followed venue; "na" if the user follows a promoter. */
  entityId?: string | null;
  /** The id of the followed promoter; "na" if the user follows a venue. */
  publisherId?: string | null;
  status?: RecordStatus | null;
  notificationsEnabled?: boolean | null;
  subscriptionArns?: string[] | null;
  loyaltyStatus?: string | null;
  entity?: Entity | null;
  publisher?: Publisher | null;
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    userPlaces: Subscriber;
  }
}
