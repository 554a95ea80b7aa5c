import type { SpecialOffer } from 'app/api/models/offer';
import { offerChips } from './offer-chips';

it.each<[SpecialOffer, string[]]>([
  [{ sharePointsRequiredForAccess: 12, loyaltyPointsRequired: 250, daysAvailable: [8] }, ['12 invites']],
  [{ sharePointsRequiredForAccess: -1, loyaltyPointsRequired: 250, daysAvailable: [8] }, []],
  [{ sharePointsRequiredForAccess: 0, loyaltyPointsRequired: 250, daysAvailable: [8] }, ['250 Reward Points']],
  [{ sharePointsRequiredForAccess: 1 }, ['1 invite']],
  [{ loyaltyPointsRequired: 1 }, ['1 Reward Point']],
  [{ loyaltyPointsRequired: 0, daysAvailable: [8] }, ['Weekdays']],
  [{ daysAvailable: [0, 5], dateAvailable: '2015-06-15' }, ['Friday, Sunday', 'June 15, 2015']],
  [{ daysAvailable: [] }, []],
])('for %j, shows the chips %j', (offer, chips) => {
  expect(offerChips(offer)).toEqual(chips);
});
