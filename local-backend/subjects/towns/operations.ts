import { reply } from '../server-functions.ts';

const places: [name: string, lat: number, lng: number][] = [
  ['Cape Town, South Africa', -33.9249, 18.4241],
  ['Hermanus, South Africa', -34.4187, 19.2345],
  ['Paarl, South Africa', -33.7342, 18.9621],
  ['Franschhoek, South Africa', -33.9133, 19.1169],
  ['Knysna, South Africa', -34.0363, 23.0471],
  ['Pretoria, South Africa', -25.7479, 28.2293],
  ['Windhoek, Namibia', -22.5609, 17.0658],
  ['London, United Kingdom', 51.5074, -0.1278],
  ['Brighton, United Kingdom', 50.8225, -0.1372],
  ['Paris, France', 48.8566, 2.3522],
  ['Lisbon, Portugal', 38.7223, -9.1393],
  ['Berlin, Germany', 52.52, 13.405],
  ['New York, United States', 40.7128, -74.006],
  // Places in the demo cities, so that the app finds venues near them.
  ['Greenmarket Square, Cape Town', -33.9228, 18.4203],
  ['Camps Bay Beach, Cape Town', -33.9508, 18.3776],
  ['Covent Garden, London', 51.5117, -0.124],
  ['Camden Market, London', 51.5413, -0.1465],
];

export const operations = {
  googlePlacesSearch({ query }: { query?: string | null }): string {
    const typed = (query ?? '').trim().toLowerCase();
    const found = places
      .filter(([name]) => typed && name.toLowerCase().startsWith(typed))
      .map(([name, lat, lng]) => ({ name, formatted_address: name, geometry: { location: { lat, lng } } }));
    // The hosted service returns the results either as a list or as JSON text, so the app must be able to read both.
    // Here, a single result is JSON text.
    return reply(200, found.length === 1 ? JSON.stringify(found) : found);
  },
};
