import { eventWords, containsName, isTitle, distinctiveWords } from './search-words';

it.each([
  ['the best sushi near me', ['sushi']],
  ['good places', ['good', 'places']],
  ['Thai  food in Gardens', ['thai', 'gardens']],
  ['middle eastern food', ['middle', 'eastern']],
  ['street food', ['street', 'food']],
  ['', ['']],
])('looks in %j for the words that tell something', (term, words) => expect(distinctiveWords(term)).toEqual(words));

it('looks for events on rooftops, and not in all bars', () => {
  expect(['rooftop bars', 'best bars'].map(eventWords)).toEqual([['rooftop'], ['bars']]);
});

it('takes a name for whole however its signs are typed', () => {
  expect(isTitle('kettle and crane', { title: 'Kettle & Crane' })).toBe(true);
  expect(['joes cafe ', 'JOE’S CAFÉ', "joe's"].map((term) => isTitle(term, { title: "Joe's Café" }))).toEqual([
    true,
    true,
    false,
  ]);
});

it('finds an area in a longer text, but no half of its name', () => {
  const terms = ['Sushi Sea Point', 'sea points', 'chelsea point', 'sea'];
  expect(terms.filter((term) => containsName(term, 'Sea Point'))).toEqual(['Sushi Sea Point']);
});
