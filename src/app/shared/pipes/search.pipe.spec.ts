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
])('search for %s', (term, found) => {
  expect(new SearchPipe().transform(venues, term)).toEqual(found);
});

it('gives back the very same list without a term, and null without a list', () => {
  const search = new SearchPipe();
  expect(search.transform(venues, '')).toBe(venues);
  expect(search.transform(venues, ' ')).toBe(venues);
  expect(search.transform(undefined, 'blue')).toBeNull();
});
