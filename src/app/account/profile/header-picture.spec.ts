/*
 * Checks the asset path chosen for a city with a picture, for one without, and for no city in each
 * colour mode.
 */
import { headerPicture } from './header-picture';

it.each([
  ['Cape Town', true, 'city/CapeTown.jpg'],
  ['Atlantis', false, 'city/London.jpg'],
  [null, false, 'onboarding/00.jpg'],
  ['', true, 'dark-profile.jpg'],
])('with the home city %j and dark mode %s, shows %s', (city, isDark, picture) => {
  expect(headerPicture(city, isDark)).toBe(`assets/image/${picture}`);
});
