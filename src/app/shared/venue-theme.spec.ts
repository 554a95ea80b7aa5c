/*
 * Pins how `venueTheme` reads a recorded colour: transparency is dropped, so `rgba(10, 20, 30,
 * 0.4)` and `10,20,30` share one theme, and invalid or missing text gives null.
 */
import { venueTheme } from './venue-theme';

it.each([
  ['10,20,30', { primary: 'rgb(10,20,30)', primaryRgb: '10,20,30', contrast: 'white' }],
  ['#ffe08a', { primary: 'rgb(255,224,138)', primaryRgb: '255,224,138', contrast: 'black' }],
  ['rgba(10, 20, 30, 0.4)', { primary: 'rgb(10,20,30)', primaryRgb: '10,20,30', contrast: 'white' }],
  ['bluish', null],
  [null, null],
])('reads the colour %s', (primary, theme) => {
  expect(venueTheme({ config: { colourScheme: { primary } } })).toEqual(theme);
});
