/*
 * Checks how many tickets are shown as left and whether they count as sold out, by passing one
 * variation and its rule through `formatVariations`. A second test covers variations that no rule
 * matches.
 */
import { formatVariations } from './ticket-variations';

describe('formatVariations', () => {
  it.each([
    {
      name: '5 tickets if 5 are left',
      rule: { quantity: 100, displayQuantity: 10 },
      sold: 95,
      left: 5,
      soldOut: false,
    },
    {
      name: 'only 10 tickets if 80 are left',
      rule: { quantity: 100, displayQuantity: 10 },
      sold: 20,
      left: 10,
      soldOut: false,
    },
    {
      name: '0 tickets if all are sold',
      rule: { quantity: 100, displayQuantity: 10 },
      sold: 100,
      left: 0,
      soldOut: true,
    },
    {
      name: 'no number if the rule hides it',
      rule: { quantity: 100, hideAmountLeft: true },
      sold: 95,
      left: null,
      soldOut: false,
    },
    { name: '100 tickets before any is sold', rule: { quantity: 100 }, sold: undefined, left: 100, soldOut: false },
    { name: '10 tickets if sales are unlimited', rule: { displayQuantity: 10 }, sold: 95, left: 10, soldOut: false },
    { name: 'no number if the rule is empty', rule: {}, sold: 3, left: null, soldOut: false },
  ])('returns $name', ({ rule, sold, left, soldOut }) => {
    // The shared id "a" links the variation to its rule. With a quantity of 100, a display limit
    // of 10 and 20 sold, the result is the smaller of 10 and 80, so 10.
    const variations = formatVariations([{ variationRuleId: 'a', amountSoldCounter: sold }], [{ id: 'a', ...rule }]);
    // Compares just these two fields, since the result also carries the title, price and other
    // values of the rule.
    expect(variations[0]).toMatchObject({ ticketAvailableRemaining: left, isSoldOut: soldOut });
  });

  it('leaves a variation without a rule as it is', () => {
    const variation = { variationRuleId: 'unknown' };
    // `toBe` demands the very same object, so even an equal copy would fail.
    expect(formatVariations([variation], [{ id: 'a' }])[0]).toBe(variation);
    expect(formatVariations([variation])[0]).toBe(variation);
  });
});
