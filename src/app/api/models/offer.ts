import type { OfferType, RecordStatus } from '../enums/app-enums';
import type { DayCode } from './day-code';
import type { Entity } from './entity';
import type { Location } from './location';
import type { LoyaltyTier } from './loyalty-card';
import type { Publisher } from './publisher';

export type RewardType = 'Reward' | 'Bookable Reward' | 'Discount' | 'Money Off';

/** An offer, perk or reward of a venue or of its publisher. */
export interface SpecialOffer {
  id?: string;
  title?: string | null;
  description?: string | null;
  disclaimer?: string | null;
  images?: string[] | null;
  type?: OfferType | 'PERK' | 'CHECKIN_OFFER' | 'SHARE' | null;
  rewardType?: RewardType | null;
  status?: RecordStatus | null;
  owner?: string | null;
  createdAt?: string | null;
  updatedAt?: string | null;

  /** The venue's id; "na" if the offer doesn't belong to a single venue. */
  entityId?: string | null;
  publisherId?: string | null;
  /** The ids of the venues where the offer can be used. */
  availableEntities?: string[] | null;
  city?: string | null;
  location?: Location | null;

  daysAvailable?: DayCode[] | null;
  dateAvailable?: string | null;
  startDate?: string | null;
  endDate?: string | null;
  startTime?: string | null;
  endTime?: string | null;
  weeks?: number[] | null;

  quantity?: number | null;
  redeemCount?: number | null;
  claimCount?: number | null;
  allowanceLimit?: number | null;
  refreshDaysPeriod?: number | null;

  /** The price of a reward in loyalty points. */
  loyaltyPointsRequired?: number | null;
  loyaltyPointsValue?: number | null;
  /** The points that a user needs for the loyalty tier that unlocks the reward. */
  totalLoyaltyPointsRequiredForAccess?: number | null;
  /** The loyalty tier that unlocks the reward; set by the app on the loyalty card's page. */
  availableTier?: LoyaltyTier | null;
  /** The number of friends to invite before the offer is unlocked. */
  sharePointsRequiredForAccess?: number | null;
  visitsRequired?: number | null;
  subscribersOnly?: boolean | null;
  contactToClaim?: boolean | null;
  contactEmail?: string | null;

  discount?: number | null;
  price?: number | null;
  isStudentDiscount?: boolean | null;
  requiresBooking?: boolean | null;

  fidelId?: string | null;
  countryCode?: string | null;
  currency?: string | null;
  minTransactionAmount?: number | null;
  maxTransactionAmount?: number | null;
  spendRequired?: number | null;
  returnPeriod?: number | null;
  delayHours?: number | null;
  delayMinutes?: number | null;
  declineReason?: string | null;

  entity?: Entity | null;
  publisher?: Publisher | null;
}

/** An offer that a user has claimed in the app, in order to redeem it at the venue. */
export interface ClaimedOffer {
  id?: string;
  userId?: string | null;
  offerId?: string | null;
  entityId?: string | null;
  publisherId?: string | null;
  type?: string | null;
  status?: RecordStatus | null;
  /** The moment when the user redeemed the offer, as ISO text. */
  activated?: string | null;
  ttl?: number | null;
  createdAt?: number | null;
  updatedAt?: number | null;
  offer?: SpecialOffer | null;
  entity?: Entity | null;
  publisher?: Publisher | null;
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    userOffers: ClaimedOffer;
    shareOffers: SpecialOffer;
  }
}
