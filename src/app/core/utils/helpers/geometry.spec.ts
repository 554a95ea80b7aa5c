/*
 * Checks the distances and the midpoint against known values, with tolerances where floating-point
 * results can't be exact.
 */
import { distanceBetweenCoords, findMindPointOfLocations, haversineDistance } from './geometry';

const capeTown = { lat: -33.9249, lon: 18.4241 };
const johannesburg = { lat: -26.2041, lon: 28.0473 };

describe('geometry', () => {
  it('measures whole kilometres, rounded up', () => {
    expect(haversineDistance(capeTown, capeTown)).toBe(0);
    // 0.0027 degrees of latitude are about 300 metres, which round up to 1.
    expect(haversineDistance(capeTown, { ...capeTown, lat: capeTown.lat + 0.0027 })).toBe(1);
    expect(haversineDistance(capeTown, johannesburg)).toBe(1262);
    expect(haversineDistance({ lat: 0, lng: 0 }, { lat: 0, lng: 1 }, true)).toBe(112);
  });

  it('measures in miles, kilometres and nautical miles', () => {
    const distance = (unit?: 'K' | 'N') =>
      distanceBetweenCoords(capeTown.lat, capeTown.lon, johannesburg.lat, johannesburg.lon, unit);
    expect(distance('K') / distance()).toBeCloseTo(1.609344);
    expect(distance('N') / distance()).toBeCloseTo(0.8684);
    expect(distance('K')).toBeCloseTo(1262, -1);
    // For identical points, rounding can push the cosine just above 1, where `Math.acos` would
    // return NaN.
    expect(distanceBetweenCoords(51.5, -0.12, 51.5, -0.12, 'K')).toBe(0);
  });

  // A plain average of 170 and -170 would be 0, on the opposite side of the globe.
  it('finds the midpoint across the date line', () => {
    const fiji = { location: { lat: 0, lon: 170 } };
    const samoa = { location: { lat: 0, lon: -170 } };
    const middle = findMindPointOfLocations([fiji, samoa]);
    expect(middle.lat).toBeCloseTo(0);
    // 180 and -180 are the same meridian, so either sign is right.
    expect(Math.abs(middle.lon)).toBeCloseTo(180);
  });
});
