import type { SpecialOffer } from 'app/api/models/offer';
import { translate } from 'app/core/language/texts';
import { titleCase } from 'app/core/utils/helpers/text';
import { environment } from 'environments/environment';

/** What one gets, in a word; nothing for a kind of reward that we don't know. */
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

/** Where an offer without a venue of its own can be used. The operator has no venues. */
export function whereInBusiness({ availableEntities, publisher }: SpecialOffer): string | null {
  const business = publisher?.businessName;
  const isOperator = publisher?.email?.endsWith(`@${environment.operatorMailDomain}`);
  if (!business || isOperator) return null;
  return translate(availableEntities?.length ? 'OFFERS.inManyVenues' : 'OFFERS.inAllVenues', { business });
}
