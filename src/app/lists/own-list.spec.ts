import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { withNextPlaces, withPlace, withPlaces } from './own-list';

const place = (id: string) => ({ id, entity: { id } });

it('counts a new place once, also when it came with the next ones, and none whose venue is gone', () => {
  const list = withPlaces<DisplayedList>({ id: 'bars' }, [place('a')]);
  const page = { items: [place('b'), { id: 'gone', entity: null }, place('new')], nextToken: null };
  expect(withPlace(withNextPlaces(list, page), place('new')).venueCount).toBe(3);
});
