import type { City, CityArea } from 'app/api/models/city';

/** All areas of a city, each with the areas directly inside it. */
export function areasOf(city: City): CityArea[] {
  const areas = city.areas ?? [];
  return areas.map((outer) => {
    const inner = [...(outer.areas ?? []), ...areas.filter(({ parentArea }) => parentArea === outer.title)];
    return inner.length ? { ...outer, areas: inner } : outer;
  });
}

/**
 * Returns the city with its outer areas. Each outer area contains the areas directly inside it; deeper levels are left
 * out.
 */
export function sortAreas<T extends City>(city: T): T {
  return { ...city, areas: areasOf(city).filter(({ parentArea }) => !parentArea) };
}

/**
 * The areas that the user can choose in a city returned by `sortAreas`: inner areas, and outer areas without inner
 * ones.
 */
export function areasToChoose(city: City): CityArea[] {
  return (city.areas ?? []).flatMap((outer) => outer.areas ?? outer);
}
