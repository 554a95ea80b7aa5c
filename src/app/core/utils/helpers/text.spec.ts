import { decode, encode, htmlToText, replaceAll, titleCase, urlFriendly, validURL } from './text';

it.each([
  [urlFriendly('Café del Mar!'), 'caf-del-mar'],
  [urlFriendly('--Hello, World--'), 'hello-world'],
  [titleCase('loyalty\u00adcard'), 'Loyalty\u00adcard'],
  [titleCase("WHAT'S on the rock-and-roll CAFÉ menu"), "What's On The Rock-And-Roll Café Menu"],
  [replaceAll('a.b.c', '.', '-'), 'a-b-c'],
  [replaceAll('price', 'price', "$& $' $1"), "$& $' $1"],
  [replaceAll('Bar BAR', 'bar', 'pub', true), 'pub pub'],
  [replaceAll('Bar BAR', 'bar', 'pub'), 'Bar BAR'],
  [validURL('photo.jpg'), false],
  [validURL('https://media/photo.jpg'), true],
  [validURL(''), null],
  [encode('abc'), 97098099],
  [encode('abcdefgh'), encode('abcdef')],
  [decode('1001011021'), 'def1'],
  [htmlToText('<p>One</p>Two<br />Three<br>\n<b>Four</b>'), '<p>One Two Three <b>Four</b>'],
])('a text helper returns %s', (actual, expected) => {
  expect(actual).toBe(expected);
});
