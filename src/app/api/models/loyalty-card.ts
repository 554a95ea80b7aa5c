import type { RecordStatus } from '../enums/app-enums';
import type { SpecialOffer } from './offer';
import type { PagedList } from './paged-list';
import type { Publisher } from './publisher';
import type { PushSubscription } from './push-subscription';
import type { User } from './user';

export interface LoyaltyTier {
  id?: string;
  title?: string | null;
  desc?: string | null;
  color?: string | null;
  logo?: string | null;
  benefits?: string[] | null;
  pointsRequired?: number | null;
  minSpend?: number | null;
  birthdayGift?: string | null;
  disabledAutoTierCardColours?: boolean | null;
}

/** The look and the rules of a business's loyalty card. */
export interface LoyaltyConfig {
  loyaltyEnabled?: boolean | null;
  loyaltyPointCurrencyValue?: number | null;
  logo?: string | null;
  listLogo?: string | null;
  useMainLogo?: boolean | null;
  color?: string | null;
  text?: string | null;
  textColor?: string | null;
  textPosition?: string | null;
  customCardDesignUrl?: string | null;
  disabledAutoTierCardColours?: boolean | null;
  tiers?: LoyaltyTier[] | null;
}

/** How a business takes part in the program that gives users points for paying with a linked payment card. */
export interface FidelConfig {
  merchantId?: string | null;
  brandId?: string | null;
  brandUserId?: string | null;
  locationId?: string | null;
  status?: string | null;
  contractSigned?: boolean | null;
}

/** A user's loyalty card with one business. */
export interface LoyaltyCard {
  id?: string;
  userId?: string | null;
  userFullName?: string | null;
  publisherId?: string | null;
  businessTitle?: string | null;
  entityId?: string | null;
  currentTier?: string | null;
  businessAssignedTier?: string | null;
  totalPoints?: number | null;
  totalSpendablePoints?: number | null;
  pendingPoints?: number | null;
  totalSpend?: number | null;
  visits?: number | null;
  transactions?: number | null;
  totalLoyaltyPointsRequiredForAccess?: number | null;
  notificationsEnabled?: boolean | null;
  subscriptionArns?: string[] | null;
  pushSubscriptions?: PushSubscription[] | null;
  /** "INACTIVE" once the user has removed the card. */
  status?: RecordStatus | null;
  ownerType?: string | null;
  owner?: string | null;
  owners?: string[] | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  publisher?: Publisher | null;
  user?: User | null;

  /** The rewards that the card's points can buy. Not loaded for cards in a list. */
  rewards?: PagedList<SpecialOffer> | null;
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    userLoyalty: LoyaltyCard;
  }
}
