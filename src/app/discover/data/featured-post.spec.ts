/*
 * Checks how a promoted post is prepared for its slide and when its event counts as over. The
 * first table sends each post through `readyPost` and then `postTexts`, and compares the pictures,
 * route and texts that result. The second freezes the clock and asks `isOver` about events around
 * that moment.
 */
import type { FeaturedPlace } from 'app/api/models/discover';
import type { Event } from 'app/api/models/event';
import { isOver, postTexts, readyPost } from './featured-post';

const event = { id: '1', title: 'Jazz', images: ['stage'] };
const venue = { id: '2', title: 'Cellar', images: ['door'] };

it.each<[string, FeaturedPlace, object]>([
  [
    'an event',
    { event },
    { title: 'Jazz', subtitle: 'Go to event', deeplink: ['event', '1'], images: ['stage'], imageType: 'events' },
  ],
  [
    'an event without a name or pictures',
    { event: { id: '1', images: [], entity: venue } },
    { title: 'New event', images: ['door'], imageType: 'entities' },
  ],
  [
    'a venue',
    { entity: venue, description: 'Downstairs' },
    { title: 'Cellar', subtitle: 'Downstairs', deeplink: ['place', '2'], images: ['door'] },
  ],
  ['a venue without a name', { entity: { id: '2' } }, { title: 'A new place', subtitle: 'See this place' }],
  [
    'its own texts',
    { entity: venue, title: 'Go down', linkText: 'Stairs', description: 'No' },
    { title: 'Go down', subtitle: 'Stairs' },
  ],
])('a post shows %s', (_, post, shown) => {
  const ready = readyPost(post);
  // The texts are spread last, so a title made up by `postTexts` is the one compared. Properties
  // that a row doesn't list are not checked.
  expect({ ...ready, ...postTexts(ready) }).toMatchObject(shown);
});

it.each<[string, boolean, Event]>([
  ['ended last night', true, { startDate: '2026-05-01T18:00Z', endDate: '2026-05-01T23:00Z' }],
  ['is still on', false, { startDate: '2026-05-01T18:00Z', endDate: '2026-05-02T13:00Z' }],
  ['began yesterday, without a known end,', true, { startDate: '2026-05-01T18:00Z' }],
  ['began this morning, without a known end,', false, { startDate: '2026-05-02T09:00Z' }],
])('a post whose event %s is over: %s', (_, over, event) => {
  // At 12:00 UTC, the event that ends at 13:00 has an hour left, while the one that ended at 23:00
  // is eleven hours past.
  vi.useFakeTimers({ now: new Date('2026-05-02T12:00Z') });
  expect(isOver({ event: { ...event, location: { lat: -33.92, lon: 18.42 } } })).toBe(over);
  // A post without an event, such as one for a venue, is never over.
  expect(isOver({})).toBe(false);
  vi.useRealTimers();
});
