/**
 * Gives the customer cus_ann three saved cards, with years relative to today so that the last is
 * always expired.
 */
const thisYear = new Date().getFullYear();

const savedCards = [
  ['visa', '4242', 4, thisYear + 2],
  ['mastercard', '5100', 11, thisYear + 1],
  ['visa', '0069', 9, thisYear - 1],
] as const;

export const records = {
  PaymentMethod: savedCards.map(([brand, last4, exp_month, exp_year]) => ({
    id: `pm_${brand}_${last4}`,
    customerId: 'cus_ann',
    card: { brand, last4, exp_month, exp_year },
  })),
};
