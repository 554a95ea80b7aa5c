import { offerCount } from './offer-count';

const some = (...ids: string[]) => ({ items: ids.map((id) => ({ id })), nextToken: null });

it.each([
  { counts: 2, place: { activeOffers: some('a', 'b'), offers: some(), publisher: { offers: some() } } },
  { counts: 0, place: { activeOffers: some('a'), offers: some('reward') } },
  { counts: 0, place: { activeOffers: some('a'), publisher: { offers: some('reward') } } },
  { counts: 0, place: {} },
])('counts $counts offers of $place', ({ counts, place }) => {
  expect(offerCount(place)).toBe(counts);
});
