import { venueTheme } from './venue-theme';

it.each([
  ['10,20,30', { primary: 'rgb(10,20,30)', primaryRgb: '10,20,30', toolbar: '#0a141e', onToolbar: 'light' }],
  ['#ffe08a', { primary: '#ffe08a', primaryRgb: '255,224,138', toolbar: '#ffe08a', onToolbar: 'dark' }],
  ['rgb(10, 20, 30)', { primary: 'rgb(10, 20, 30)', primaryRgb: '10,20,30', toolbar: '#0a141e', onToolbar: 'light' }],
  ['bluish', null],
  [null, null],
])('reads the colour %s', (primary, theme) => {
  expect(venueTheme({ config: { colourScheme: { primary } } })).toEqual(theme);
});
