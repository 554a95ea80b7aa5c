/*
 * Checks how typed terms are reduced to the words that matter, and how they are compared with
 * titles and names.
 */
import { eventWords, containsName, isTitle, distinctiveWords } from './search-words';

// "good" and "places" are both common words. Removing them would leave nothing, so both stay.
it.each([
  ['the best sushi near me', ['sushi']],
  ['good places', ['good', 'places']],
  ['Thai  food in Gardens', ['thai', 'gardens']],
  ['middle eastern food', ['middle', 'eastern']],
  ['street food', ['street', 'food']],
  ['', ['']],
])('finds the distinctive words in %j', (term, words) => expect(distinctiveWords(term)).toEqual(words));

it('eventWords leaves out kinds of places such as "bars", unless there are no other words', () => {
  expect(['rooftop bars', 'best bars'].map(eventWords)).toEqual([['rooftop'], ['bars']]);
});

it('isTitle ignores accents, apostrophes and how "and" is written', () => {
  expect(isTitle('kettle and crane', { title: 'Kettle & Crane' })).toBe(true);
  expect(['joes cafe ', 'JOE’S CAFÉ', "joe's"].map((term) => isTitle(term, { title: "Joe's Café" }))).toEqual([
    true,
    true,
    false,
  ]);
});

it('containsName finds an area in a longer text, but not by a part of its name', () => {
  // "chelsea point" contains the letters "sea point", but the name must begin at the start of a
  // word.
  const terms = ['Sushi Sea Point', 'sea points', 'chelsea point', 'sea'];
  expect(terms.filter((term) => containsName(term, 'Sea Point'))).toEqual(['Sushi Sea Point']);
});
