import type { SpecialOffer } from 'app/api/models/offer';
import { offerCount } from './offer-count';

const page = (...items: SpecialOffer[]) => ({ items, nextToken: null });
const some = (...ids: string[]) => page(...ids.map((id) => ({ id })));
const over = { id: 'over', endDate: '2015-06-15' };

it.each([
  { counts: 2, place: { activeOffers: some('a', 'b'), offers: some(), publisher: { offers: some() } } },
  { counts: 0, place: { activeOffers: some('a'), offers: some('reward') } },
  { counts: 0, place: { activeOffers: some('a'), publisher: { offers: some('reward') } } },
  { counts: 1, place: { activeOffers: page(over, { id: 'a' }), offers: page(over) } },
  { counts: 0, place: {} },
])('counts $counts offers of $place', ({ counts, place }) => {
  expect(offerCount(place)).toBe(counts);
});
