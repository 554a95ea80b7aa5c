/*
 * Checks the search parameters for several mixes of cities, areas and the user's position. The
 * points share one latitude, so that the expected midpoint is the mean of their longitudes.
 */
import { friendsSearchParams } from './friends-midpoint';

const london = { title: 'London', location: { lat: 51.5, lon: -0.1 } };
const soho = { title: 'Soho', parentCity: 'London', location: { lat: 51.5, lon: -0.2 } };
const nowhere = { title: 'Nowhere' };
const userLocation = { lat: 51.5, lon: 0.1, timestamp: new Date() };

describe('friendsSearchParams', () => {
  // The city is expected only if the first place on the map is a city: Soho before London gives
  // -0.15, halfway between -0.2 and -0.1, but no `city`.
  it.each([
    ['one city', { locations: [london] }, { lon: -0.1, city: 'London' }],
    ['a city and the user', { locations: [london], userLocation }, { lon: 0, city: 'London' }],
    ['an area and a city', { locations: [soho, london], category: 'Bars' }, { lon: -0.15, category: 'Bars' }],
    ['an area, ignoring a place without a position', { locations: [nowhere, soho] }, { lon: -0.2 }],
  ])('searches at the midpoint of %s', (_, result, { lon, ...others }) => {
    const params = friendsSearchParams(result)!;
    expect(params).toEqual({
      lat: expect.closeTo(51.5, 3),
      lon: expect.closeTo(lon, 5),
      midpointsearch: true,
      ...others,
    });
  });

  // The user's position alone isn't enough for a search.
  it.each([
    ['no result', undefined],
    ['a result without places', { locations: null, userLocation }],
    ['places without a position', { locations: [nowhere], userLocation }],
  ])('returns null for %s', (_, result) => expect(friendsSearchParams(result)).toBeNull());
});
