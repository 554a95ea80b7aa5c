/*
 * Checks the number on the offers badge, above all that a current reward of the venue or its
 * publisher turns it into 0.
 */
import type { SpecialOffer } from 'app/api/models/offer';
import { offerCount } from './offer-count';

/**
 * Builds offers in the shape in which a place holds them, as a page with `items`.
 */
const page = (...items: SpecialOffer[]) => ({ items, nextToken: null });
const some = (...ids: string[]) => page(...ids.map((id) => ({ id })));
/**
 * Its end date has long passed, so it counts neither as an offer nor as a reward.
 */
const over = { id: 'over', endDate: '2015-06-15' };

// Empty lists of rewards don't hide the badge, and neither does an expired reward: that case still
// counts offer "a". A place without any lists gives 0.
it.each([
  {
    what: 'no reward',
    counts: 2,
    place: { activeOffers: some('a', 'b'), offers: some(), publisher: { offers: some() } },
  },
  { what: 'a reward', counts: 0, place: { activeOffers: some('a'), offers: some('reward') } },
  {
    what: 'a reward of its publisher',
    counts: 0,
    place: { activeOffers: some('a'), publisher: { offers: some('reward') } },
  },
  {
    what: 'an expired offer and reward',
    counts: 1,
    place: { activeOffers: page(over, { id: 'a' }), offers: page(over) },
  },
  { what: 'no offers', counts: 0, place: {} },
])('counts the offers of a venue with $what: $counts', ({ counts, place }) => {
  expect(offerCount(place)).toBe(counts);
});
