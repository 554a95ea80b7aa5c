import type { SpecialOffer } from 'app/api/models/offer';

const earned: unknown[] = ['REWARD', 'CHECKIN_OFFER', 'SHARE'];

/** Others are for points, visits or invited friends. */
export const isClaimable = ({ type }: SpecialOffer) => !earned.includes(type);
