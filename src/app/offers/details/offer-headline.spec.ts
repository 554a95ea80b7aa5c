/*
 * Checks the two short texts of an offer's header: the headline for each type of reward, and the
 * line on which venues of a business take part. Both functions return null when there is nothing
 * to show, so the tables cover those cases next to the real texts.
 */
import type { SpecialOffer } from 'app/api/models/offer';
import { offerHeadline, whereInBusiness } from './offer-headline';

it.each<[string, SpecialOffer, string | null]>([
  ['the title of a reward', { rewardType: 'Reward', title: 'a song of your choice' }, 'A Song Of Your Choice'],
  ['the percentage of a discount', { rewardType: 'Discount', discount: 20 }, '20%'],
  ['the amount and currency of money off', { rewardType: 'Money Off', discount: 5, currency: '£' }, '5£'],
  ['only the amount of money off without a currency', { rewardType: 'Money Off', discount: 5 }, '5'],
  ['null for any other offer', { title: 'A song' }, null],
])('offerHeadline returns %s', (_, offer, headline) => {
  expect(offerHeadline(offer)).toBe(headline);
});

/**
 * This publisher has no e-mail address, so it counts as an ordinary business. The operator cases
 * add one, and keep the name to show that the address alone leads to null.
 */
const publisher = { businessName: 'Night Garden' };

it.each<[string, SpecialOffer, string | null]>([
  ['"all venues" without a list of venues', { publisher }, 'Available across all Night Garden venues'],
  ['"all venues" for an empty list', { publisher, availableEntities: [] }, 'Available across all Night Garden venues'],
  [
    '"multiple venues" for a list',
    { publisher, availableEntities: ['42'] },
    'Available across multiple Night Garden venues',
  ],
  ['null for an offer of Zelk Trovane', { publisher: { ...publisher, email: 'hello@zelk-trovane.example' } }, null],
  [
    'null for an offer of Zelk Trovane at certain venues',
    { publisher: { ...publisher, email: 'hello@zelk-trovane.example' }, availableEntities: ['42'] },
    null,
  ],
  ['null without a business', {}, null],
])('whereInBusiness returns %s', (_, offer, place) => {
  // An empty list of venues must read like a missing one, because the function tests the length.
  expect(whereInBusiness(offer)).toBe(place);
});
