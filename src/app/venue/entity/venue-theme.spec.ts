/*
 * Checks that bare numbers, hex and rgba all become a theme, that alpha is dropped, and that an
 * unknown word or null gives null.
 */
import { venueTheme } from './venue-theme';

it.each([
  ['10,20,30', { primary: 'rgb(10,20,30)', primaryRgb: '10,20,30', contrast: '#fff' }],
  ['#ffe08a', { primary: 'rgb(255,224,138)', primaryRgb: '255,224,138', contrast: '#000' }],
  ['rgba(10, 20, 30, 0.4)', { primary: 'rgb(10,20,30)', primaryRgb: '10,20,30', contrast: '#fff' }],
  ['bluish', null],
  [null, null],
])('reads the colour %s', (primary, theme) => {
  expect(venueTheme({ config: { colourScheme: { primary } } })).toEqual(theme);
});
