/*
 * Checks which topics a city shows on a given day, and that pinned and weekday topics lead while
 * each group keeps its order.
 */
import { filterVenueTopicsByCityAndDay } from './topic';

/**
 * An empty `daysOfWeek` allows every day, so `pinned` also appears on a Wednesday.
 */
const topics = [
  { id: 'anywhere' },
  { id: 'only here', allowedCities: ['Durban'] },
  { id: 'not here', omittedCities: ['Durban'] },
  { id: 'weekend', daysOfWeek: [0, 6] },
  { id: 'pinned', pinToTop: true, daysOfWeek: [] },
];

// In 2026 the 17th of May is a Sunday.
it.each([
  ['Durban on a Wednesday', 'Durban', '2026-05-20T12:00Z', 'pinned, anywhere, only here'],
  ['Durban on a Sunday', 'Durban', '2026-05-17T12:00Z', 'weekend, pinned, anywhere, only here'],
  // In Durban, it is already Monday.
  ['Durban early on a Monday', 'Durban', '2026-05-17T22:30Z', 'pinned, anywhere, only here'],
  ['the area around the user', 'around me', '2026-05-20T12:00Z', 'pinned, anywhere, not here'],
  ['no city', undefined, '2026-05-20T12:00Z', 'weekend, pinned, anywhere, only here, not here'],
])('filters the topics by city and day: %s', (_, title, now, ids) => {
  vi.useFakeTimers({ now: new Date(now) });
  // The coordinates matter for the weekday: 22:30 UTC on Sunday is 00:30 on Monday there, which
  // hides `weekend`. Without a city nothing is filtered, only sorted.
  const city = title ? { title, location: { lat: -29.86, lon: 31.02 } } : null;
  const shown = filterVenueTopicsByCityAndDay(topics, city);
  expect(shown.map(({ id }) => id).join(', ')).toBe(ids);
  vi.useRealTimers();
});
