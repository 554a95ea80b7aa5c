import { type DisplayedList, formatLists } from './lists';

function shaped(list: DisplayedList): DisplayedList {
  return formatLists({ items: [list], nextToken: null }).items[0];
}

const member = (orderIndex: number, city: string, ...images: string[]) => ({ orderIndex, entity: { city, images } });
const places = (...items: ReturnType<typeof member>[]) => ({ collectionLink: { items, nextToken: null } });

describe('lists for display', () => {
  it('orders the places and names the one city or several', () => {
    const list = shaped(places(member(1, 'Stellenbosch'), member(0, 'Cape Town')));
    expect(list.entities?.map(({ city }) => city)).toEqual(['Cape Town', 'Stellenbosch']);
    expect([list.city, list.venueCount, list.mainImage]).toEqual(['Multiple Cities', 2, null]);
    expect(shaped(places(member(0, 'Cape Town'))).city).toBe('Cape Town');
  });

  it('shows its own picture, else one of a venue that is not the first', () => {
    const list = places(member(0, 'Cape Town', 'first'), member(1, 'Cape Town', 'skipped', 'shown'));
    expect(shaped(list)).toMatchObject({ mainImage: 'shown', imgType: 'entities' });
    expect(shaped({ ...list, headerImg: 'own' })).toMatchObject({
      mainImage: 'own',
      imgType: 'zelk-lists',
    });
  });
});
