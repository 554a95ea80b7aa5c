import type { SpecialOffer } from 'app/api/models/offer';
import { whatIsWorse } from './what-is-worse';

const evening = { startTime: '18:00', endTime: '23:00' };
const night = { startTime: '22:00', endTime: '02:00' };

it.each<{ seen?: SpecialOffer; offer: SpecialOffer; worse: string[] }>([
  { seen: { title: 'Red wine' }, offer: { title: 'White wine' }, worse: ['title'] },
  { seen: { title: 'Red wine' }, offer: { title: 'Red Wine', description: 'A glass', images: ['1'] }, worse: [] },

  { seen: { loyaltyPointsRequired: 100 }, offer: { loyaltyPointsRequired: 101 }, worse: ['price'] },
  { seen: { loyaltyPointsRequired: 100 }, offer: { loyaltyPointsRequired: 99 }, worse: [] },

  { offer: { daysAvailable: [1] }, worse: ['days'] },
  { seen: { daysAvailable: [9] }, offer: { daysAvailable: [5, 6] }, worse: ['days'] },
  { seen: { daysAvailable: [7] }, offer: { daysAvailable: [-1] }, worse: ['days'] },
  { seen: { daysAvailable: [1, 2] }, offer: { daysAvailable: [8] }, worse: [] },
  { seen: { daysAvailable: [8, 9] }, offer: { daysAvailable: [] }, worse: [] },

  { offer: evening, worse: ['hours'] },
  { seen: evening, offer: { ...evening, startTime: '18:30' }, worse: ['hours'] },
  { seen: night, offer: { ...night, endTime: '23:30' }, worse: ['hours'] },
  { seen: evening, offer: { ...evening, endTime: '01:00' }, worse: [] },
  { offer: { startTime: '00:00', endTime: '23:59' }, worse: [] },

  { offer: { availableEntities: ['bar'] }, worse: ['venues'] },
  { seen: { availableEntities: ['bar', 'café'] }, offer: { availableEntities: ['café'] }, worse: ['venues'] },
  { seen: { entityId: 'na' }, offer: { entityId: 'bar' }, worse: ['venues'] },
  { seen: { entityId: 'bar' }, offer: { entityId: 'bar', availableEntities: ['café', 'bar'] }, worse: [] },
  { seen: { availableEntities: ['bar'] }, offer: { availableEntities: [] }, worse: [] },

  {
    seen: { title: 'Red' },
    offer: { title: 'White', daysAvailable: [1], ...evening },
    worse: ['title', 'days', 'hours'],
  },
])('finds what has become worse: %j', ({ seen = {}, offer, worse }) => {
  expect(whatIsWorse(seen, offer)).toEqual(worse);
});
