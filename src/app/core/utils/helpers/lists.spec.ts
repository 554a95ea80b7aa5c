/*
 * Checks how a list gets its order, city, author and cover. The fixtures contain only the fields
 * that these depend on.
 */
import { formatList, formatOwnList } from './lists';

const member = (orderIndex: number, city: string, ...images: string[]) => ({ orderIndex, entity: { city, images } });
const places = (...items: ReturnType<typeof member>[]) => ({
  city: 'London',
  collectionLink: { items, nextToken: null },
});

describe('formatList', () => {
  it('sorts the places, and names their city or "Multiple Cities"', () => {
    const list = formatList(places(member(1, 'Stellenbosch'), member(0, 'Cape Town')));
    expect(list.entities?.map(({ city }) => city)).toEqual(['Cape Town', 'Stellenbosch']);
    expect([list.city, list.venueCount, list.mainImage]).toEqual(['Multiple Cities', 2, null]);
    expect(formatList(places(member(0, 'Cape Town'))).city).toBe('Cape Town');
    // An empty city doesn't count as a city, so the list's own one is used.
    expect(formatList(places(member(0, ''))).city).toBe('London');
  });

  it('names the author, even if friends come first among the members', () => {
    const users = { items: ['ben', 'mila'].map((id) => ({ user: { id } })), nextToken: null };
    expect(formatList({ userId: 'mila', users }).user).toEqual({ id: 'mila' });
    // An author who is no longer among the members gives null, not some other member.
    expect(formatList({ userId: 'somebody who left', users }).user).toBeNull();
  });

  it('uses the picture of the list, else the first of its venues for members, and another one for other users', () => {
    // The cover is random, but here only one picture can win: the first place is left out, and the
    // second loses its first picture.
    const list = places(member(0, 'Cape Town', 'first'), member(1, 'Cape Town', 'skipped', 'shown'));
    // Formatting a list twice must not remove a second picture, which would leave "skipped" or
    // "shown" to chance or drop both.
    for (const shaped of [formatList(list), formatList(formatList(list))]) {
      expect(shaped).toMatchObject({ mainImage: 'shown', imgType: 'entities' });
    }
    expect(formatOwnList(list).mainImage).toBe('first');
    expect(formatList({ ...list, headerImg: 'own' })).toMatchObject({ mainImage: 'own', imgType: 'zelk-lists' });
  });
});
