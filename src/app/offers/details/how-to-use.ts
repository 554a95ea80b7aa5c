import type { SpecialOffer } from 'app/api/models/offer';
import { environment } from 'environments/environment';

/** What a user does with a claimed offer, step by step. */
export function howToUse(offer: SpecialOffer): string[] {
  const isBookable = offer.rewardType === 'Bookable Reward';
  if (offer.contactToClaim) {
    const contact = `Contact ${contactAddress(offer)} to book in the reward`;
    return isBookable ? [contact] : [contact, show];
  }
  const { entity, publisher } = offer;
  const venue = entity?.title || `one of ${publisher?.businessName}'s venues`;
  if (!isBookable) return [`When you are next at ${venue}, activate the reward`, show];
  return ['Activate the reward', `Contact ${venue} to book${entity?.title ? ' in the reward' : ''}`];
}

const show = 'Show a member of staff and enjoy!';

/** Whom to write to when a reward has to be booked. */
export const contactAddress = ({ contactEmail, entity, publisher }: SpecialOffer) =>
  contactEmail || entity?.email || publisher?.email || environment.bookingsAddress;
