/*
 * Checks that colours in several notations come out as six-digit lower-case hex with a white or
 * black text colour, and that an unreadable colour gives null.
 */
import { tierColours } from './tier-colours';

it.each([
  { color: '#000000', ground: '#000000', text: 'white' },
  { color: '#FFF', ground: '#ffffff', text: 'black' },
  { color: 'rgb(169, 169, 169)', ground: '#a9a9a9', text: 'black' },
  { color: '#6a5acd', ground: '#6a5acd', text: 'white' },
])('on $color the text is $text', ({ color, ground, text }) => {
  expect(tierColours({ color })).toEqual({ ground, text });
});

it.each([null, '', 'like gold'])('returns null for a tier with the colour %j', (color) => {
  expect(tierColours({ color })).toBeNull();
});
