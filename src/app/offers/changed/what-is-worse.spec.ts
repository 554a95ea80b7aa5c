/*
 * Checks which parts of an offer `whatIsWorse` reports when the current version differs from the
 * one the user has seen. Each row changes one part or several, and an empty list means that the
 * offer can be claimed without asking. Rows without `seen` start from an offer with no limits at
 * all.
 */
import type { SpecialOffer } from 'app/api/models/offer';
import { whatIsWorse } from './what-is-worse';

const evening = { startTime: '18:00', endTime: '23:00' };
const night = { startTime: '22:00', endTime: '02:00' };

// Days are compared as sets: code 9 means Sunday and Saturday, so a change to Friday and Saturday
// takes Sunday away and is worse. Hours may shrink by one minute: an end at 23:59 instead of
// midnight differs by exactly 1 and passes, while a start at 18:30 instead of 18:00 differs by 30.
// An `entityId` of "na" sets no limit, so naming a venue instead is worse.
it.each<{ name: string; seen?: SpecialOffer; offer: SpecialOffer; worse: string[] }>([
  { name: 'another title', seen: { title: 'Red wine' }, offer: { title: 'White wine' }, worse: ['title'] },
  {
    name: 'other capitals, text and pictures',
    seen: { title: 'Red wine' },
    offer: { title: 'Red Wine', description: 'A glass', images: ['1'] },
    worse: [],
  },

  {
    name: 'more points',
    seen: { loyaltyPointsRequired: 100 },
    offer: { loyaltyPointsRequired: 101 },
    worse: ['price'],
  },
  { name: 'fewer points', seen: { loyaltyPointsRequired: 100 }, offer: { loyaltyPointsRequired: 99 }, worse: [] },

  { name: 'one day instead of all', offer: { daysAvailable: [1] }, worse: ['days'] },
  { name: 'other days', seen: { daysAvailable: [9] }, offer: { daysAvailable: [5, 6] }, worse: ['days'] },
  {
    name: 'various dates instead of all',
    seen: { daysAvailable: [7] },
    offer: { daysAvailable: [-1] },
    worse: ['days'],
  },
  { name: 'all weekdays instead of two', seen: { daysAvailable: [1, 2] }, offer: { daysAvailable: [8] }, worse: [] },
  { name: 'all days instead of some', seen: { daysAvailable: [8, 9] }, offer: { daysAvailable: [] }, worse: [] },

  { name: 'only the evening instead of all day', offer: evening, worse: ['hours'] },
  { name: 'a later start', seen: evening, offer: { ...evening, startTime: '18:30' }, worse: ['hours'] },
  { name: 'an earlier end after midnight', seen: night, offer: { ...night, endTime: '23:30' }, worse: ['hours'] },
  { name: 'a later end', seen: evening, offer: { ...evening, endTime: '01:00' }, worse: [] },
  { name: 'hours that cover the whole day', offer: { startTime: '00:00', endTime: '23:59' }, worse: [] },

  { name: 'one venue instead of all', offer: { availableEntities: ['bar'] }, worse: ['venues'] },
  {
    name: 'one venue fewer',
    seen: { availableEntities: ['bar', 'café'] },
    offer: { availableEntities: ['café'] },
    worse: ['venues'],
  },
  { name: 'a certain venue instead of any', seen: { entityId: 'na' }, offer: { entityId: 'bar' }, worse: ['venues'] },
  {
    name: 'two venues',
    seen: { entityId: 'bar' },
    offer: { entityId: 'bar', availableEntities: ['café', 'bar'] },
    worse: [],
  },
  { name: 'all venues', seen: { availableEntities: ['bar'] }, offer: { availableEntities: [] }, worse: [] },

  {
    name: 'another title, one day and fewer hours',
    seen: { title: 'Red' },
    offer: { title: 'White', daysAvailable: [1], ...evening },
    worse: ['title', 'days', 'hours'],
  },
])('finds what is worse after a change to $name', ({ seen = {}, offer, worse }) => {
  // The order matters too: the names come in the order title, price, days, hours, venues, which is
  // also the order of the sentences in the user's alert.
  expect(whatIsWorse(seen, offer)).toEqual(worse);
});
