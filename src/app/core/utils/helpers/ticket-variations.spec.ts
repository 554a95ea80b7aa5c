import { formatVariations } from './ticket-variations';

describe('formatVariations', () => {
  it.each([
    { rule: { quantity: 100, displayQuantity: 10 }, sold: 95, left: 5, soldOut: false },
    { rule: { quantity: 100, displayQuantity: 10 }, sold: 20, left: 10, soldOut: false },
    { rule: { quantity: 100, displayQuantity: 10 }, sold: 100, left: 0, soldOut: true },
    { rule: { quantity: 100, hideAmountLeft: true }, sold: 95, left: null, soldOut: false },
    { rule: { quantity: 100 }, sold: undefined, left: 100, soldOut: false },
    { rule: { displayQuantity: 10 }, sold: 95, left: 10, soldOut: false },
    { rule: {}, sold: 3, left: null, soldOut: false },
  ])('returns $left remaining tickets for $rule with $sold sold', ({ rule, sold, left, soldOut }) => {
    const variations = formatVariations([{ variationRuleId: 'a', amountSoldCounter: sold }], [{ id: 'a', ...rule }]);
    expect(variations[0]).toMatchObject({ ticketAvailableRemaining: left, isSoldOut: soldOut });
  });

  it('leaves a variation without a rule as it is', () => {
    const variation = { variationRuleId: 'unknown' };
    expect(formatVariations([variation], [{ id: 'a' }])[0]).toBe(variation);
    expect(formatVariations([variation])[0]).toBe(variation);
  });
});
