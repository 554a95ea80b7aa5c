import type { SpecialOffer } from 'app/api/models/offer';

const earned: unknown[] = ['REWARD', 'CHECKIN_OFFER', 'SHARE'];

/** Whether every user can claim the offer. Other offers are earned with points, visits or invited friends. */
export const isClaimable = ({ type }: SpecialOffer) => !earned.includes(type);
