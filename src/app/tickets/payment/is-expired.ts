import type { PaymentMethod } from './payment-intent';

/** A card is good until its month is over. */
export const isExpired = ({ card }: PaymentMethod, at: Date) => at >= new Date(card.exp_year, card.exp_month);
