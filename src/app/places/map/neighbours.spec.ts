/*
 * Checks that venues share a group only if their rounded coordinates match: -33.9001 differs from
 * -33.9 in the fourth decimal, so "next door" stays alone.
 */
import { neighboursById } from './neighbours';

it('groups the venues at one address, and leaves out those without a location', () => {
  // Without a latitude, the venue gets no location.
  const at = (id: string, lat?: number) => ({ id, location: lat ? { lat, lon: 18.4 } : null });
  const neighbours = neighboursById([at('bar', -33.9), at('next door', -33.9001), at('café', -33.9), at('nowhere')]);
  const ids = [...neighbours].map(([id, places]) => [id, places.map((place) => place.id)]);
  expect(ids).toEqual([
    ['bar', ['bar', 'café']],
    ['next door', ['next door']],
    ['café', ['bar', 'café']],
  ]);
});
