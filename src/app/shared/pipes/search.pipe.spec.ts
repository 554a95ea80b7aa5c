import { SearchPipe } from './search.pipe';

const venues = [
  { title: 'The Blue Room', city: { title: 'Cape Town' } },
  { title: 'Salt & Ember’s Café', hasMusic: false },
];
const [blueRoom, saltEmber] = venues;

it.each([
  ['BLUE', [blueRoom]],
  ['cape t', [blueRoom]],
  ['title', [blueRoom, saltEmber]],
  ['hasmusic', [saltEmber]],
  ['blue room ', [blueRoom]],
  ["ember's cafe", [saltEmber]],
  ['pizza', []],
])('finds the records that contain %s', (term, found) => {
  expect(new SearchPipe().transform(venues, term)).toEqual(found);
});

it('returns the same list without a search term, and null without a list', () => {
  const search = new SearchPipe();
  expect(search.transform(venues, '')).toBe(venues);
  expect(search.transform(venues, ' ')).toBe(venues);
  expect(search.transform(undefined, 'blue')).toBeNull();
});
