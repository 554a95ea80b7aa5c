/*
 * Checks the order of search results, by title and category for records and by the number of
 * matching words for events. Records with equal ranks have to keep the order in which they came.
 */
import { byTitle, severalWordsFirst } from './search-order';

const titled = (...titles: string[]) => titles.map((title) => ({ title }));

// The five titles for "gin " have the ranks 0 to 4: the exact title, the word at the start, the
// word later on, only its letters at the start, and the rest.
it.each([
  ['gin ', ['Gin', 'Gin & Ink', 'The Gin', 'Ginger & Clay', 'Ash & Ginger']],
  ['Pizzas', ['Pizzas', 'Pizza Mia', 'Joe’s Pizza', 'Pizzasaurus', 'Pizzeria']],
  ['garden', ['Gardens', 'Garden Route', 'Covent Garden', 'Gardener’s Rest']],
  ['joes cafe', ["Joe's Café", 'Joe’s Café & Bar', "At Joe's Café", 'Joe’s Cafeteria', 'Café Joe']],
])('puts titles with the whole word %j before those that only begin with its letters', (term, titles) => {
  // Reversed input makes sure that the sorting, not the given order, produces the result.
  expect(byTitle(titled(...titles.toReversed()), term)).toEqual(titled(...titles));
});

it.each(['clubs', 'best club in', 'the club'])(
  'puts records of a category before titles with the same word: %s',
  (term) => {
    const beach = { title: 'Beach Club', categories: ['Beach Bars'] };
    const night = { title: 'Marble', categories: ['Nightlife', 'Clubs'] };
    expect(byTitle([beach, night], term)).toEqual([night, beach]);
  },
);

const night = { title: 'All Night Long', categories: ['Electronic'] };
const quiz = { title: 'Quiz Night', categories: ['Comedy'] };
const concert = { title: 'Night of Songs', categories: ['Live Music', 'Jazz'] };
const piano = { title: 'Piano', categories: ['Live Music', 'Jazz'] };

// For "jazz night", only "jazz" counts, so both jazz events lead. In "night jazz", "night" comes
// first and counts too: the concert matches both words and the others one each. "the quiz" leaves
// a single word, so the order stays.
it.each([
  ['late quiz nights', [quiz, night, concert, piano]],
  ['comedy quiz', [quiz, night, concert, piano]],
  ['jazz night', [concert, piano, night, quiz]],
  ['night jazz', [concert, night, quiz, piano]],
  ['live jazz', [concert, piano, night, quiz]],
  ['the quiz', [night, quiz, concert, piano]],
])('puts events first that match more of the words of %j', (term, events) => {
  expect(severalWordsFirst([night, quiz, concert, piano], term)).toEqual(events);
});
