/*
 * Pins the exact colours that tileColours and faceColours derive from a base colour, including the
 * fallback to black and the choice between the tier's and the business's colour.
 */
import { faceColours, tileColours } from './card-colours';

// Halving the saturation leaves greys unchanged, so their tint comes from the lightness. #202020
// is dark and gets 1.3 times its lightness, #2a2a2a; #808080 gets 0.7 times, #5a5a5a. Black would
// stay black when multiplied, so its tint is fixed.
it.each([
  ['#000000', { card: '#000000', tint: '#707070', text: 'white' }],
  ['#202020', { card: '#202020', tint: '#2a2a2a', text: 'white' }],
  ['#808080', { card: '#808080', tint: '#5a5a5a', text: 'black' }],
  ['white', { card: '#ffffff', tint: '#b3b3b3', text: 'black' }],
  ['#b00020', { card: '#b00020', tint: '#842c3c', text: 'white' }],
  ['#9ed8d2', { card: '#9ed8d2', tint: '#adcac7', text: 'black' }],
  [null, { card: '#000000', tint: '#707070', text: 'white' }],
])('for the colour %s, returns the colours of a card in the list', (color, colours) => {
  expect(tileColours(color)).toEqual(colours);
});

describe('faceColours', () => {
  const own = { color: '#808080' };
  const gold = { color: 'gold' };

  // The middle of the gradient is lighter if the luminance is above 0.2, otherwise darker. #808080
  // has about 0.216, so 128 × 1.1 gives 141, or 8d. Navy is darker than the limit, and its
  // lightness is multiplied by 0.85. Rows without `middle` expect the value for #808080.
  it.each([
    { what: 'the business’s colour without a tier', config: own, tier: null, base: '#808080', middle: '#8d8d8d' },
    { what: 'the tier’s colour', config: own, tier: gold, base: '#ffd700', middle: '#ffdb1a' },
    {
      what: 'no tier colour if the business opts out',
      config: { ...own, disabledAutoTierCardColours: true },
      tier: gold,
      base: '#808080',
    },
    {
      what: 'no tier colour if the tier opts out',
      config: own,
      tier: { ...gold, disabledAutoTierCardColours: true },
      base: '#808080',
    },
    {
      what: 'white text on a dark colour',
      config: { color: 'navy' },
      tier: null,
      base: '#000080',
      middle: '#00006d',
      text: 'white',
    },
    {
      what: 'black if there is no colour',
      config: null,
      tier: null,
      base: '#000000',
      middle: '#000000',
      text: 'white',
    },
  ])('uses $what', ({ config, tier, base, middle = '#8d8d8d', text = 'black' }) => {
    const background = `linear-gradient(45deg, ${base} 25%, ${middle} 50%, ${base} 75%)`;
    expect(faceColours(config, tier)).toEqual({ base, background, text });
  });
});
