/*
 * Checks which picture `shownFollows` chooses and which follows `followsWith` finds, using a
 * category lookup that knows only `Bars`.
 */
import type { Subscriber } from 'app/api/models/subscriber';
import { followsWith, shownFollows } from './shown-follow';

const [logo, images, categories] = ['blue.png', ['bar.jpg'], ['Bars']];
const listed = (...follows: Subscriber[]) => shownFollows(follows, (title) => (title === 'Bars' ? 'bars.jpg' : null));

it.each([
  { what: 'a photo of the venue', follow: { entity: { logo, images, categories } }, picture: 'entities/400/bar.jpg' },
  {
    what: 'the venue’s logo if it has no photo',
    follow: { entity: { logo, images: [], categories } },
    picture: 'logo/400/blue.png',
  },
  {
    what: 'the category’s picture as a last resort',
    follow: { entity: { categories } },
    picture: 'categories/400/bars.jpg',
  },
  { what: 'the logo of a promoter', follow: { publisher: { logo } }, picture: 'logo/400/blue.png' },
  { what: 'no picture if the category has none', follow: { entity: { categories: ['Other'] } }, picture: undefined },
])('shows $what', ({ follow, picture }) => {
  // Compares just the last three parts of the address, such as `logo/400/blue.png`, so what
  // precedes them doesn't matter.
  expect(listed(follow)[0].picture?.split('/').slice(-3).join('/')).toBe(picture);
});

it('leaves out deleted venues and promoters, and searches by name and city', () => {
  const follows = listed(
    { id: 'room', entity: { title: 'The Blue Room', city: 'Cape Town' } },
    { id: 'gone', entity: null, publisher: null },
    { id: 'lights', entity: null, publisher: { businessName: "Café Joe's Lights" } },
  );
  const found = (term: string) => followsWith(term, follows).map(({ id }) => id);
  expect(found('')).toEqual(['room', 'lights']);
  // The term is trimmed and both sides are reduced to plain letters, so `cafe joe’s` finds `Café
  // Joe's Lights` despite the accent, the capitals and the other apostrophe. `entity` finds
  // nothing because only name and city are searched.
  expect([found(' cape'), found('cafe joe’s'), found('entity')]).toEqual([['room'], ['lights'], []]);
});
