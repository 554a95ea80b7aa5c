/*
 * Tests the filters for the backend by applying their patterns to a list of titles here. A typed
 * term becomes words, then a filter, then regular expressions that each have to match a whole word
 * of a title. Two further tests look at the filter itself: how many words it requires, and how
 * words, fields and cities combine.
 */
import { everyWordFilter, titleFilter } from './search-filters';
import { distinctiveWords } from './search-words';

/** Returns those of the `titles` that a search for `term` finds. */
function found(term: string, titles: string[]): string[] {
  const { and } = everyWordFilter(distinctiveWords(term), ['title']);
  const conditions = and.flatMap(({ or }) => or.flatMap((field) => Object.values(field)));
  const patterns = conditions.map((condition) => new RegExp(`^(${(condition as { regexp: string }).regexp})$`, 'i'));
  // Without patterns, `every` is true for each title, so an empty term finds them all.
  return titles.filter((title) => patterns.every((pattern) => title.split(' ').some((word) => pattern.test(word))));
}

const titles = [
  'Salt & Ember',
  'Okada’s',
  "Joe's Café",
  'The Lemon Tree',
  'Lemon',
  'Über Eck',
  'Lemon & Lime',
  'Swing',
  'Tembo’s Gallery',
  'Galleries at Sea',
  'Cookie Jar',
  'La Mer',
];

// Covers accents, both kinds of apostrophe, plurals and filler words. "the" is ignored beside
// "salt" but counts when it stands alone. "lemons" finds "Lemon", while "lemon's" doesn't.
// Brackets in a term must not break the pattern.
it.each([
  ['Salt & Ember', ['Salt & Ember']],
  ['salt&ember', ['Salt & Ember']],
  ['salt and ember', ['Salt & Ember']],
  ['the salt', ['Salt & Ember']],
  ['best salt near me', ['Salt & Ember']],
  ['the', ['The Lemon Tree']],
  ["okada's", ['Okada’s']],
  ['okadas', ['Okada’s']],
  ["lemon's", []],
  ['lemons', ['The Lemon Tree', 'Lemon', 'Lemon & Lime']],
  ['lemon trees', ['The Lemon Tree']],
  ['gallery', ['Tembo’s Gallery', 'Galleries at Sea']],
  ['galleries', ['Tembo’s Gallery', 'Galleries at Sea']],
  ['cookies', ['Cookie Jar']],
  ['las', []],
  ['swis', []],
  ['Joe’s cafe', ["Joe's Café"]],
  ['café', ["Joe's Café"]],
  ['uber', ['Über Eck']],
  ['(.*', titles],
  ['', titles],
  ['emb (salt', ['Salt & Ember']],
  ['tea', []],
])('finds the titles that match %j', (term, expected) => expect(found(term, titles)).toEqual(expected));

// Unlike the search above, this filter keeps "the" in "The Band". Of the four words in "coffee in
// the city", two remain.
it.each([
  ['The Band', 2],
  ['at the bar', 2],
  ['coffee in the city', 2],
  ['in Paarl', 1],
])('for %j, a title has to contain %i of the words', (term, words) => {
  expect(titleFilter(term).and).toHaveLength(words);
});

it('everyWordFilter requires each word in one of the fields, and the venue in one of the cities', () => {
  // Two words and the list of cities make three conditions, all of which have to hold.
  expect(everyWordFilter(['blu', 'room'], ['title', 'tags'], ['London', 'Cape Town']).and).toEqual([
    { or: [{ title: { regexp: 'bl[uùúûü].*' } }, { tags: { regexp: 'bl[uùúûü].*' } }] },
    { or: [{ title: { regexp: 'r[oòóôõö][oòóôõö]m.*' } }, { tags: { regexp: 'r[oòóôõö][oòóôõö]m.*' } }] },
    { or: [{ city: { eq: 'London' } }, { city: { eq: 'Cape Town' } }] },
  ]);
});
