import { faceColours, tileColours } from './card-colours';

it.each([
  ['#000000', { card: '#000000', tint: '#707070', text: 'white' }],
  ['#202020', { card: '#202020', tint: '#2a2a2a', text: 'white' }],
  ['#808080', { card: '#808080', tint: '#5a5a5a', text: 'white' }],
  ['white', { card: '#ffffff', tint: '#b3b3b3', text: 'black' }],
  ['#ff0000', { card: '#ff0000', tint: '#bf4040', text: 'white' }],
  [null, { card: '#000000', tint: '#707070', text: 'white' }],
])('colours a card of %s in the list', (color, colours) => {
  expect(tileColours(color)).toEqual(colours);
});

describe('the face of a card', () => {
  const own = { color: '#808080' };
  const gold = { color: 'gold' };

  it.each([
    { what: 'the business', config: own, tier: null, base: '#808080', middle: '#8d8d8d', text: 'white' },
    { what: 'the tier', config: own, tier: gold, base: '#ffd700', middle: '#ffdb1a', text: 'black' },
    {
      what: 'a business that wants its own',
      config: { ...own, disabledAutoTierCardColours: true },
      tier: gold,
      base: '#808080',
    },
    {
      what: 'a tier that leaves it',
      config: own,
      tier: { ...gold, disabledAutoTierCardColours: true },
      base: '#808080',
    },
    { what: 'navy', config: { color: 'navy' }, tier: null, base: '#000080', middle: '#00006d', text: 'white' },
    { what: 'nobody', config: null, tier: null, base: '#000000', middle: '#000000', text: 'white' },
  ])('has the colour of $what', ({ config, tier, base, middle = '#8d8d8d', text = 'white' }) => {
    const background = `linear-gradient(45deg, ${base} 25%, ${middle} 50%, ${base} 75%)`;
    expect(faceColours(config, tier, 0.55)).toEqual({ base, background, text });
  });

  it('takes dark texts from another lightness on where it is asked to', () => {
    const lightBlue = { color: '#b0d8f0' };
    expect([0.55, 0.7].map((from) => faceColours(lightBlue, null, from).text)).toEqual(['black', 'white']);
  });
});
