import type { Categories } from 'app/api/models/categories';
import type { City, CityArea } from 'app/api/models/city';
import type { Location } from 'app/api/models/location';
import { haversineDistance } from 'app/core/utils/helpers/geometry';
import { cuisines } from '../cuisines';
import { byTitle } from '../search-order';
import { finder } from '../search-words';
import { valueName } from '../value-name';

const citiesOffered = 20;

/** The cities to offer before the user types. If the user's position is known, the nearest come first. */
export function citiesNearby(cities: City[], point?: Location | null): City[] {
  const distance = ({ location }: City) => (point && location ? haversineDistance(point, location) : Infinity);
  const ordered = point ? cities.toSorted((a, b) => distance(a) - distance(b) || 0) : cities;
  return ordered.slice(0, citiesOffered);
}

/**
 * Finds cities and areas. A city is also found by its country and by its areas, an area also by its city and by the
 * larger area that contains it.
 */
export function findCities(cities: City[], areas: CityArea[], term: string): (City | CityArea)[] {
  const isIn = finder(term);
  const found = [
    ...cities.filter((city) => isIn(city.title, city.country, ...(city.areas ?? []).map(({ title }) => title))),
    ...areas.filter((area) => isIn(area.title, area.parentArea, area.parentCity)),
  ];
  return byTitle(found, term);
}

export function findCategories(categories: Categories[], term: string): Categories[] {
  const isIn = finder(term);
  return categories.filter(({ title, subCategories }) =>
    isIn(title, ...(subCategories ?? []).map((category) => category.title)),
  );
}

export function findCuisines(term: string): string[] {
  const isIn = finder(term);
  return cuisines.filter((cuisine) => isIn(cuisine, valueName(cuisine)));
}
