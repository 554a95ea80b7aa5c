import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { placesOf, withNextPlaces, withOwnChange, withPlace, withPlaces } from './own-list';

const place = (id: string) => ({ id, entity: { id } });

it('counts a new place once, also when it came with the next ones, and none whose venue is gone', () => {
  const list = withPlaces<DisplayedList>({ id: 'bars' }, [place('a')]);
  const page = { items: [place('b'), { id: 'gone', entity: null }, place('new')], nextToken: null };
  expect(withPlace(withNextPlaces(list, page), place('new')).venueCount).toBe(3);
});

/** The places of a list by their letters, in their order; a dash is one that was removed. */
const listOf = (ids: string) => {
  const places = [...ids].map((id, orderIndex) => ({ ...place(id), orderIndex }));
  return withPlaces<DisplayedList>(
    { id: 'bars' },
    places.filter(({ id }) => id !== '-'),
  );
};

it.each([
  { what: 'a list that is read as it was before', before: 'ABCD', after: 'BCAD', read: 'ABCD', shown: 'BCAD' },
  { what: 'one that knows of the move', before: 'ABCD', after: 'BCAD', read: 'BCAD', shown: 'BCAD' },
  { what: 'one whose places a friend has moved on', before: 'ABCD', after: 'BCDA', read: 'CDAB', shown: 'CDAB' },
  { what: 'one that a friend has added to', before: 'ABC', after: 'CAB', read: 'ABCN', shown: 'CABN' },
  { what: 'one that a friend has taken from', before: 'ABCD', after: 'DABC', read: 'AB-D', shown: 'DAB' },
  { what: 'one that still has a removed place', before: 'ABC', after: 'A-C', read: 'ABC', shown: 'AC' },
])('$what, with the change from $before to $after', ({ before, after, read, shown }) => {
  const places = placesOf(withOwnChange(listOf(read), listOf(before), listOf(after)));
  expect(places.map(({ id }) => id).join('')).toBe(shown);
});
