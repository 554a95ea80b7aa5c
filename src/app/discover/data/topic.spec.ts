import { filterVenueTopicsByCityAndDay } from './topic';

const topics = [
  { id: 'anywhere' },
  { id: 'only here', allowedCities: ['Durban'] },
  { id: 'not here', omittedCities: ['Durban'] },
  { id: 'weekend', daysOfWeek: [0, 6] },
  { id: 'pinned', pinToTop: true, daysOfWeek: [] },
];

// In 2026 the 17th of May is a Sunday.
it.each([
  ['Durban', '2026-05-20T12:00Z', 'pinned, anywhere, only here'],
  ['Durban', '2026-05-17T12:00Z', 'weekend, pinned, anywhere, only here'],
  // In Durban, it is already Monday.
  ['Durban', '2026-05-17T22:30Z', 'pinned, anywhere, only here'],
  ['around me', '2026-05-20T12:00Z', 'pinned, anywhere, not here'],
  [undefined, '2026-05-20T12:00Z', 'weekend, pinned, anywhere, only here, not here'],
])('in %s at %s the topics are: %s', (title, now, ids) => {
  vi.useFakeTimers({ now: new Date(now) });
  const city = title ? { title, location: { lat: -29.86, lon: 31.02 } } : null;
  const shown = filterVenueTopicsByCityAndDay(topics, city);
  expect(shown.map(({ id }) => id).join(', ')).toBe(ids);
  vi.useRealTimers();
});
