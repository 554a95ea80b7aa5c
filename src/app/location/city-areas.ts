import type { City } from 'app/api/models/city';

/** The city with its outer areas only, each holding those that lie directly in it. What lies deeper is left out. */
export function sortAreas<T extends City>(city: T): T {
  const areas = city.areas ?? [];
  return {
    ...city,
    areas: areas
      .filter(({ parentArea }) => !parentArea)
      .map((outer) => ({
        ...outer,
        areas: [...(outer.areas ?? []), ...areas.filter(({ parentArea }) => parentArea === outer.title)],
      })),
  };
}
