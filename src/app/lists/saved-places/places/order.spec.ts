/*
 * Checks how a drag is applied to a list that friends may have changed meanwhile, and which places
 * then need a new `orderIndex`.
 */
import { misplaced, moved } from './order';

const places = (ids: string) => [...ids].map((id, orderIndex) => ({ id, orderIndex }));
const idsOf = (list: { id?: string }[]) => list.map(({ id }) => id).join('');

// For 'BCA' dropped onto 'NABC', the others are 'NBC'. C is the nearest place above A on the
// screen, so A goes behind it: 'NBCA'.
it.each([
  { what: 'to another place', id: 'A', dropped: 'BCAD', now: 'ABCD', becomes: 'BCAD' },
  { what: 'to the top', id: 'C', dropped: 'CAB', now: 'ABC', becomes: 'CAB' },
  { what: 'while a friend has added a place', id: 'A', dropped: 'BCA', now: 'NABC', becomes: 'NBCA' },
  { what: 'while a friend has changed the order', id: 'A', dropped: 'BAC', now: 'CBA', becomes: 'CBA' },
  { what: 'below a place that a friend has removed', id: 'A', dropped: 'BCAD', now: 'ABD', becomes: 'BAD' },
  { what: 'after a friend has removed it', id: 'A', dropped: 'BCA', now: 'CB', becomes: 'CB' },
])('if $id is dragged $what, the order becomes $becomes', ({ id, dropped, now, becomes }) => {
  expect(idsOf(moved(places(now), id, places(dropped)))).toBe(becomes);
});

it('returns only the places whose position has changed', () => {
  // Each place keeps the index it got in 'ABCD'. D is still at 3, so it is left out.
  const [a, b, c, d] = places('ABCD');
  const order = [b, c, a, d];
  expect(misplaced(order)).toEqual([
    { id: 'B', orderIndex: 0 },
    { id: 'C', orderIndex: 1 },
    { id: 'A', orderIndex: 2 },
  ]);
  expect(misplaced(places('BCAD'))).toEqual([]);
});
