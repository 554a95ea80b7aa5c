import type { City, CityArea } from 'app/api/models/city';

/** All areas of a city, each holding those that lie directly in it. */
export function areasOf(city: City): CityArea[] {
  const areas = city.areas ?? [];
  return areas.map((outer) => {
    const inner = [...(outer.areas ?? []), ...areas.filter(({ parentArea }) => parentArea === outer.title)];
    return inner.length ? { ...outer, areas: inner } : outer;
  });
}

/** The city with its outer areas only, each holding those that lie directly in it. What lies deeper is left out. */
export function sortAreas<T extends City>(city: T): T {
  return { ...city, areas: areasOf(city).filter(({ parentArea }) => !parentArea) };
}

/** What a user can choose in a sorted city: the areas inside an outer area, or else that area. */
export function areasToChoose(city: City): CityArea[] {
  return (city.areas ?? []).flatMap((outer) => outer.areas ?? outer);
}
