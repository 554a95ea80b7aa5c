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
 * The areas of a city that the user can choose. If an area is divided into smaller ones, the user can only choose
 * those. `city` must come from `sortAreas`.
 */
export function areasToChoose(city: City): CityArea[] {
  return (city.areas ?? []).flatMap((outer) => outer.areas ?? outer);
}
