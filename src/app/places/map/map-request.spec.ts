import { environment } from 'environments/environment';
import { mapRequest } from './map-request';

describe('mapRequest', () => {
  const { address, publicToken } = environment.mapbox;

  it.each([
    ['mapbox://styles/mapbox/dark-v10?optimize=true', '/styles/v1/mapbox/dark-v10?optimize=true&'],
    ['mapbox://sprites/mapbox/dark-v10.json', '/styles/v1/mapbox/dark-v10/sprite.json?'],
    ['mapbox://sprites/mapbox/dark-v10@2x.png', '/styles/v1/mapbox/dark-v10/sprite@2x.png?'],
    ['mapbox://fonts/mapbox/DIN Pro Bold/0-255.pbf', '/fonts/v1/mapbox/DIN Pro Bold/0-255.pbf?'],
    ['mapbox://mapbox.streets-v8,mapbox.terrain-v2', '/v4/mapbox.streets-v8,mapbox.terrain-v2.json?'],
  ])('expands %s', (url, path) => {
    // The expected paths end in "?" or "&", so the token follows directly. It is compared
    // unencoded, so it may only contain characters that URLSearchParams leaves alone.
    expect(mapRequest(url)).toEqual({ url: `${address}${path}access_token=${publicToken}` });
  });

  it('adds the token to no other address', () => {
    // The scheme stands inside the query here: only a URL that starts with it counts.
    const url = 'https://tiles.example/1/2/3.pbf?from=mapbox://styles';
    expect(mapRequest(url)).toEqual({ url });
  });
});
