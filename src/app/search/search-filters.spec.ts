import {
  activeTitlesFilter,
  byTitle,
  datedEventsFilter,
  isTitle,
  repeatEventsFilter,
  severalWordsFirst,
  titleFilter,
  venuesFilter,
} from './search-filters';

/** The titles that a search finds, if a title is all that a venue has. */
function found(term: string, titles: string[]): string[] {
  const conditions = venuesFilter(term, ['title']).and.flatMap(({ or }) => or.flatMap((field) => Object.values(field)));
  const patterns = conditions.map((condition) => new RegExp(`^(${(condition as { regexp: string }).regexp})$`, 'i'));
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
];

it.each([
  ['Salt & Ember', ['Salt & Ember']],
  ['salt&ember', ['Salt & Ember']],
  ['salt and ember', ['Salt & Ember']],
  ['the salt', ['Salt & Ember']],
  ['the', ['The Lemon Tree']],
  ["okada's", ['Okada’s']],
  ['okadas', ['Okada’s']],
  ["lemon's", []],
  ['lemons', ['The Lemon Tree', 'Lemon', 'Lemon & Lime']],
  ['lemon trees', ['The Lemon Tree']],
  ['swis', []],
  ['Joe’s cafe', ["Joe's Café"]],
  ['café', ["Joe's Café"]],
  ['uber', ['Über Eck']],
  ['(.*', titles],
  ['', titles],
  ['emb (salt', ['Salt & Ember']],
  ['tea', []],
])('finds what is called %j', (term, expected) => expect(found(term, titles)).toEqual(expected));

it('keeps "the" in the name of a venue, which many others hold without it', () => {
  expect(activeTitlesFilter('The Bar and Grill').and).toHaveLength(3);
});

it.each([
  ['The Band', 2],
  ['at the bar', 2],
  ['coffee in the city', 2],
  ['in Paarl', 1],
])('a title is found by %j if it holds %i of the words', (term, words) => {
  expect(titleFilter(term).and).toHaveLength(words);
});

it('takes a name for whole however its signs are typed', () => {
  expect(isTitle('kettle and crane', { title: 'Kettle & Crane' })).toBe(true);
  expect(['joes cafe ', 'JOE’S CAFÉ', "joe's"].map((term) => isTitle(term, { title: "Joe's Café" }))).toEqual([
    true,
    true,
    false,
  ]);
});

const titled = (...titles: string[]) => titles.map((title) => ({ title }));

it.each([
  ['gin ', ['Gin', 'Gin & Ink', 'The Gin', 'Ginger & Clay', 'Ash & Ginger']],
  ['Pizzas', ['Pizzas', 'Pizza Mia', 'Joe’s Pizza', 'Pizzasaurus', 'Pizzeria']],
  ['joes cafe', ["Joe's Café", 'Joe’s Café & Bar', "At Joe's Café", 'Joe’s Cafeteria', 'Café Joe']],
])('puts titles that hold %j whole before those that begin with its letters', (term, titles) => {
  expect(byTitle(titled(...titles.toReversed()), term)).toEqual(titled(...titles));
});

it.each([
  ['late quiz nights', ['Late Night Quiz', 'Quiz Night', 'All Night Long', 'Pub Quiz']],
  ['quiz nig', ['Quiz Night', 'Late Night Quiz', 'All Night Long', 'Pub Quiz']],
  ['the quiz', ['All Night Long', 'Quiz Night', 'Pub Quiz', 'Late Night Quiz']],
])('puts titles that hold several words of %j first', (term, titles) => {
  const found = titled('All Night Long', 'Quiz Night', 'Pub Quiz', 'Late Night Quiz');
  expect(severalWordsFirst(found, term)).toEqual(titled(...titles));
});

it('wants every word in a venue, whatever the field, and the venue in one of the cities', () => {
  expect(venuesFilter('the Blu and Room', ['title', 'tags'], ['London', 'Cape Town']).and).toEqual([
    { or: [{ title: { regexp: 'bl[uùúûü].*' } }, { tags: { regexp: 'bl[uùúûü].*' } }] },
    { or: [{ title: { regexp: 'r[oòóôõö][oòóôõö]m.*' } }, { tags: { regexp: 'r[oòóôõö][oòóôõö]m.*' } }] },
    { or: [{ city: { eq: 'London' } }, { city: { eq: 'Cape Town' } }] },
  ]);
});

it('looks for events by title, category and place', () => {
  const place = { regexp: '(the )?lgbt.*' };
  const common = [{ categories: { match: 'lgbt lgbts' } }, { city: place }, { area: place }];
  const status = { eq: 'ACTIVE' };
  expect(datedEventsFilter('LGBT')).toEqual({ or: [{ title: { match: 'lgbt*' } }, ...common], status });
  expect(datedEventsFilter('Kettle and Cranes').or[0]).toEqual({ title: { match: 'kettle cranes*' } });
  expect(datedEventsFilter('Markets').or[0]).toEqual({ title: { match: 'market markets*' } });
  expect(repeatEventsFilter('in LGBT')).toEqual({ or: [{ title: { regexp: 'lgbt.*' } }, ...common], status });
  expect(repeatEventsFilter('the Fig and Fox')).toEqual({
    and: [{ title: { regexp: '.*f[iìíîï]g.*' } }, { title: { regexp: '.*f[oòóôõö]x.*' } }],
    status,
  });
});
