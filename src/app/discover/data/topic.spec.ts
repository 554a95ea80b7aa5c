import { filterVenueTopicsByCityAndDay } from './topic';

const topics = [
  { id: 'anywhere' },
  { id: 'only here', allowedCities: ['Durban'] },
  { id: 'not here', omittedCities: ['Durban'] },
  { id: 'weekend', daysOfWeek: [0, 6] },
  { id: 'pinned', pinToTop: true, daysOfWeek: [] },
];

it.each([
  ['Durban', 3, 'pinned, anywhere, only here'],
  ['Durban', 0, 'weekend, pinned, anywhere, only here'],
  ['around me', 3, 'pinned, anywhere, not here'],
  [undefined, 3, 'weekend, pinned, anywhere, only here, not here'],
])('in %s on day %i the topics are: %s', (city, day, ids) => {
  expect(
    filterVenueTopicsByCityAndDay(topics, city, day)
      .map(({ id }) => id)
      .join(', '),
  ).toBe(ids);
});
