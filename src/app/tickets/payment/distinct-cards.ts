import type { PaymentMethod } from './payment-intent';

/** Removes duplicates: typing a card again saves it again. Cards that expired in an earlier year are all kept. */
export function distinctCards(methods: PaymentMethod[], year: number): PaymentMethod[] {
  const known = new Set<string>();
  return methods.filter(({ card: { brand, last4, exp_month, exp_year } }) => {
    if (exp_year < year) return true;
    const card = [brand, last4, exp_month, exp_year].join();
    return !known.has(card) && known.add(card);
  });
}
