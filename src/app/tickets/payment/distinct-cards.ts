import type { PaymentMethod } from './payment-intent';

/**
 * Removes duplicate cards: if the user types the number of a saved card again, the payment provider saves the card a
 * second time. Doesn't look for duplicates among cards that expired in an earlier year.
 */
export function distinctCards(methods: PaymentMethod[], year: number): PaymentMethod[] {
  const known = new Set<string>();
  return methods.filter(({ card: { brand, last4, exp_month, exp_year } }) => {
    if (exp_year < year) return true;
    const card = [brand, last4, exp_month, exp_year].join();
    return !known.has(card) && known.add(card);
  });
}
