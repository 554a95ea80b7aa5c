import type { PlaceCollection } from 'app/api/models/place-collection';
import { misplaced, withOrder } from './order';

const list = (places: string): PlaceCollection => ({
  collectionLink: { items: [...places].map((id, orderIndex) => ({ id, orderIndex })), nextToken: null },
});
const placesOf = (shown: PlaceCollection) => shown.collectionLink!.items;
const text = (places: { id?: string; orderIndex?: number | null }[]) =>
  places.map(({ id, orderIndex }) => `${id}${orderIndex}`).join(' ');

it.each([
  { before: 'ABCD', order: 'BCAD', written: 'B0 C1 A2', becomes: 'B0 C1 A2 D3' },
  { before: 'ABCD', order: 'ABDC', written: 'D2 C3', becomes: 'A0 B1 D2 C3' },
  { before: 'ABC', order: 'BA', written: 'B0 A1', becomes: 'B0 A1 C2' },
])('$before in the order $order writes $written', ({ before, order, written, becomes }) => {
  const shown = list(before);
  const moved = [...order].map((id) => placesOf(shown).find((place) => place.id === id)!);
  expect(text(misplaced(moved))).toBe(written);
  expect(text(placesOf(withOrder(shown, moved)))).toBe(becomes);
});
