import type { FeaturedPlace } from 'app/api/models/discover';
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
  expect({ ...ready, ...postTexts(ready) }).toMatchObject(shown);
});

it.each([
  ['2026-05-01T23:00:00Z', true],
  ['2026-05-03T01:00:00Z', false],
  [undefined, false],
])('a post whose event ends at %s is over: %s', (endDate, over) => {
  expect(isOver({ event: { id: '1', endDate } }, new Date('2026-05-02T12:00:00Z'))).toBe(over);
});
