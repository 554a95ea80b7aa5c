import type { City, CityArea } from 'app/api/models/city';

/** The city with its outer areas only, each holding those that lie directly in it. What lies deeper is left out. */
export function sortAreas<T extends City>(city: T): T {
  const areas = city.areas ?? [];
  const sorted = areas
    .filter(({ parentArea }) => !parentArea)
    .map((outer) => {
      const inner = [...(outer.areas ?? []), ...areas.filter(({ parentArea }) => parentArea === outer.title)];
      return inner.length ? { ...outer, areas: inner } : outer;
    });
  return { ...city, areas: sorted };
}

/** What a user can choose in a sorted city: the areas inside an outer area, or else that area. */
export function areasToChoose(city: City): CityArea[] {
  return (city.areas ?? []).flatMap((outer) => outer.areas ?? outer);
}
