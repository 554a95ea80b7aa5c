/*
 * Checks the text for a distance, using points due north of a fixed place.
 */
import { distanceText } from './distance-to';

const here = { lat: -33.9, lon: 18.4 };
const north = (km: number) => ({ lat: here.lat + km / 111.195, lon: here.lon });

it.each([
  [0.02, '1 min walk'],
  [0.4, '5 mins walk'],
  [0.94, '11 mins walk'],
  [1.49, '18 mins walk'],
  [1.51, '2 km away'],
  [7.01, '8 km away'],
  [0, null],
])('formats %d km as %j', (km, text) => {
  expect(distanceText(here, north(km))).toBe(text);
});

it('returns null for a venue without a location', () => {
  expect(distanceText(here, null)).toBeNull();
});
