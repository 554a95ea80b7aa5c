import type { SpecialOffer } from 'app/api/models/offer';
import { offerHeadline, whereInBusiness } from './offer-headline';

it.each<[SpecialOffer, string | null]>([
  [{ rewardType: 'Reward', title: 'a song of your choice' }, 'A Song Of Your Choice'],
  [{ rewardType: 'Discount', discount: 20 }, '20%'],
  [{ rewardType: 'Money Off', discount: 5, currency: '£' }, '5£'],
  [{ rewardType: 'Money Off', discount: 5 }, '5'],
  [{ title: 'A song' }, null],
])('the headline of %j is %s', (offer, headline) => {
  expect(offerHeadline(offer)).toBe(headline);
});

const publisher = { businessName: 'Night Garden' };

it.each<[SpecialOffer, string | null]>([
  [{ publisher }, 'Available across all Night Garden venues'],
  [{ publisher, availableEntities: [] }, 'Available across all Night Garden venues'],
  [{ publisher, availableEntities: ['42'] }, 'Available across multiple Night Garden venues'],
  [{ publisher: { ...publisher, email: 'hello@zelk-trovane.example' } }, null],
  [{ publisher: { ...publisher, email: 'hello@zelk-trovane.example' }, availableEntities: ['42'] }, null],
  [{}, null],
])('for %j, tells the venues: %s', (offer, place) => {
  expect(whereInBusiness(offer)).toBe(place);
});
