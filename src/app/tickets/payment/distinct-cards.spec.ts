/*
 * Checks that a repeated card is dropped unless it expired before the given year.
 */
import { distinctCards } from './distinct-cards';

it('offers a card once, however often it was saved', () => {
  const saved = (id: string, last4: string, exp_year: number) => ({
    id,
    card: { brand: 'visa', last4, exp_month: 4, exp_year },
  });
  const cards = [
    saved('first', '4242', 2026),
    saved('other', '5100', 2026),
    saved('again', '4242', 2026),
    saved('renewed', '4242', 2029),
    saved('expired', '0069', 2025),
    saved('expired again', '0069', 2025),
  ];
  const offered = distinctCards(cards, 2026).map(({ id }) => id);
  // `again` equals `first`, while `renewed` differs in its year. Both cards of 2025 stay.
  expect(offered).toEqual(['first', 'other', 'renewed', 'expired', 'expired again']);
});
