/*
 * Checks how places are counted, and how the user's own change is merged into a newly read list.
 * The merge cases write a list as a string with one letter per place, so each row shows the orders
 * before and after the change, as read, and as expected.
 */
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { placesOf, withNextPlaces, withOwnChange, withPlace, withPlaces } from './own-list';

const place = (id: string) => ({ id, entity: { id } });

it('counts each place once, and none whose venue was deleted', () => {
  const list = withPlaces<DisplayedList>({ id: 'bars' }, [place('a')]);
  // The list has a, and the page adds b, gone and new. Adding new again changes nothing, and gone
  // has no venue, so 3 of the 4 places count.
  const page = { items: [place('b'), { id: 'gone', entity: null }, place('new')], nextToken: null };
  expect(withPlace(withNextPlaces(list, page), place('new')).venueCount).toBe(3);
});

/** A list with one place per letter, in this order. A dash is a removed place. */
const listOf = (ids: string) => {
  // Numbers the places before the dashes are dropped, so a removed place leaves a gap: in "AB-D",
  // D keeps the index 3.
  const places = [...ids].map((id, orderIndex) => ({ ...place(id), orderIndex }));
  return withPlaces<DisplayedList>(
    { id: 'bars' },
    places.filter(({ id }) => id !== '-'),
  );
};

it.each([
  { what: 'a stale list', before: 'ABCD', after: 'BCAD', read: 'ABCD', shown: 'BCAD' },
  { what: 'a list that has the change already', before: 'ABCD', after: 'BCAD', read: 'BCAD', shown: 'BCAD' },
  { what: 'a list that a friend has reordered', before: 'ABCD', after: 'BCDA', read: 'CDAB', shown: 'CDAB' },
  { what: 'a list that a friend has added to', before: 'ABC', after: 'CAB', read: 'ABCN', shown: 'CABN' },
  { what: 'a list that a friend has removed from', before: 'ABCD', after: 'DABC', read: 'AB-D', shown: 'DAB' },
  { what: 'a stale list that has the removed place', before: 'ABC', after: 'A-C', read: 'ABC', shown: 'AC' },
])('merges the change from $before to $after with $what', ({ before, after, read, shown }) => {
  const places = placesOf(withOwnChange(listOf(read), listOf(before), listOf(after)));
  expect(places.map(({ id }) => id).join('')).toBe(shown);
});
