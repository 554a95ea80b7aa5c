import type { SpecialOffer } from 'app/api/models/offer';

/** Whether the user has to book with the venue to use the offer. */
export const isBookable = (offer?: SpecialOffer | null) => offer?.rewardType === 'Bookable Reward';
