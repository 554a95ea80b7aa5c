import type { PaymentMethod } from './payment-intent';

/** Whether a card has expired. It is valid until the end of its month. */
export const isExpired = ({ card }: PaymentMethod, at: Date) => at >= new Date(card.exp_year, card.exp_month);
