import type { SpecialOffer } from 'app/api/models/offer';
import { translate } from 'app/core/language/texts';
import { titleCase } from 'app/core/utils/helpers/text';
import { environment } from 'environments/environment';

/** A short text on what the user gets: "20%". Null for an unknown type of reward. */
export function offerHeadline({ rewardType, title, discount, currency }: SpecialOffer): string | null {
  switch (rewardType) {
    case 'Reward':
    case 'Bookable Reward':
      return titleCase(title ?? '');
    case 'Discount':
      return `${discount}%`;
    case 'Money Off':
      return `${discount}${currency ?? ''}`;
    default:
      return null;
  }
}

/** Tells at which venues of a business an offer can be used. Null for the app's operator, who has no venues. */
export function whereInBusiness({ availableEntities, publisher }: SpecialOffer): string | null {
  const business = publisher?.businessName;
  const isOperator = publisher?.email?.endsWith(`@${environment.operatorMailDomain}`);
  if (!business || isOperator) return null;
  return translate(availableEntities?.length ? 'OFFERS.inManyVenues' : 'OFFERS.inAllVenues', { business });
}
