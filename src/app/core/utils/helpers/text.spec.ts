/*
 * Checks the text helpers through one table, in which each row holds a test title, a result and
 * the value expected. The helpers run while the table is built, before any test starts, so one
 * that throws stops the whole table instead of failing its own row.
 */
import { decode, encode, htmlToText, replaceAll, titleCase, urlFriendly, validURL } from './text';

// In the `htmlToText` row, the line break after `<br>` is removed before the tag becomes a space,
// so "Three" and "Four" end up one space apart, not two.
it.each([
  ['urlFriendly drops accented letters', urlFriendly('Café del Mar!'), 'caf-del-mar'],
  ['urlFriendly joins words by single hyphens', urlFriendly('--Hello, World--'), 'hello-world'],
  ['titleCase keeps a letter small after a soft hyphen', titleCase('loyalty\u00adcard'), 'Loyalty\u00adcard'],
  [
    'titleCase begins each word with a capital letter',
    titleCase("WHAT'S on the rock-and-roll CAFÉ menu"),
    "What's On The Rock-And-Roll Café Menu",
  ],
  ['replaceAll treats a dot as text', replaceAll('a.b.c', '.', '-'), 'a-b-c'],
  ['replaceAll treats "$&" as text', replaceAll('price', 'price', "$& $' $1"), "$& $' $1"],
  ['replaceAll ignores capital letters if told to', replaceAll('Bar BAR', 'bar', 'pub', true), 'pub pub'],
  ['replaceAll respects capital letters by default', replaceAll('Bar BAR', 'bar', 'pub'), 'Bar BAR'],
  ['validURL refuses the name of a file', validURL('photo.jpg'), false],
  ['validURL accepts a full address', validURL('https://media/photo.jpg'), true],
  ['validURL returns null for an empty text', validURL(''), null],
  ['encode turns each letter into three digits', encode('abc'), 97098099],
  ['encode uses only the first six letters', encode('abcdefgh'), encode('abcdef')],
  ['decode turns three digits into a letter, and keeps the rest', decode('1001011021'), 'def1'],
  [
    'htmlToText replaces line breaks by spaces, and keeps other markup',
    htmlToText('<p>One</p>Two<br />Three<br>\n<b>Four</b>'),
    '<p>One Two Three <b>Four</b>',
  ],
])('%s', (_, actual, expected) => {
  // `toBe` doesn't convert types: `validURL('')` has to return null, and false would fail.
  expect(actual).toBe(expected);
});
