/*
 * Checks which labels an offer gets, and above all which condition hides the others. The first
 * three cases set invites, points and days together, so that only the order of precedence decides
 * the result.
 */
import type { SpecialOffer } from 'app/api/models/offer';
import { offerChips } from './offer-chips';

it.each<[string, SpecialOffer, string[]]>([
  [
    'only the number of invites if the offer needs some',
    { sharePointsRequiredForAccess: 12, loyaltyPointsRequired: 250, daysAvailable: [8] },
    ['12 invites'],
  ],
  [
    'nothing if the number of invites is negative',
    { sharePointsRequiredForAccess: -1, loyaltyPointsRequired: 250, daysAvailable: [8] },
    [],
  ],
  [
    'only the points if the offer needs no invites',
    { sharePointsRequiredForAccess: 0, loyaltyPointsRequired: 250, daysAvailable: [8] },
    ['250 Reward Points'],
  ],
  ['one invite in the singular', { sharePointsRequiredForAccess: 1 }, ['1 invite']],
  ['one point in the singular', { loyaltyPointsRequired: 1 }, ['1 Reward Point']],
  ['the days if the offer needs no points', { loyaltyPointsRequired: 0, daysAvailable: [8] }, ['Weekdays']],
  [
    'days and a first date',
    { daysAvailable: [0, 5], dateAvailable: '2015-06-15' },
    ['Friday, Sunday', 'June 15, 2015'],
  ],
  ['nothing for an offer on any day', { daysAvailable: [] }, []],
])('shows %s', (_, offer, chips) => {
  // The order of the labels counts: days come before the first date. Within the days, [0, 5] reads
  // "Friday, Sunday", so Sunday stands last although its number is lowest.
  expect(offerChips(offer)).toEqual(chips);
});
