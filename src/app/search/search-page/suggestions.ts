import type { Categories } from 'app/api/models/categories';
import type { City, CityArea } from 'app/api/models/city';
import type { Location } from 'app/api/models/location';
import { haversineDistance } from 'app/core/utils/helpers/geometry';
import { plainLetters } from 'app/core/utils/helpers/text';
import { cuisines } from '../cuisines';
import { holding } from '../search-filters';
import { valueName } from '../value-name';

const citiesOffered = 20;

/** The cities that are offered before anything is typed; the nearest come first when it is known where the user is. */
export function citiesNearby(cities: City[], point?: Location | null): City[] {
  const distance = ({ location }: City) => (point && location ? haversineDistance(point, location) : Infinity);
  const ordered = point ? cities.toSorted((a, b) => distance(a) - distance(b) || 0) : cities;
  return ordered.slice(0, citiesOffered);
}

/** Finds cities and their areas; a city also by its country and by its areas, an area by what it lies in. */
export function findCities(cities: City[], areas: CityArea[], term: string): (City | CityArea)[] {
  const isIn = finder(term);
  return [
    ...cities.filter((city) => isIn(city.title, city.country, ...(city.areas ?? []).map(({ title }) => title))),
    ...areas.filter((area) => isIn(area.title, area.parentArea, area.parentCity)),
  ];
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

/** Tells whether one of some texts holds the typed letters, or the typed words with or without their "s". */
function finder(term: string): (...texts: (string | null | undefined)[]) => boolean {
  const letters = plainLetters(term);
  const holdsWords = holding(term);
  return (...texts) => texts.some((text) => text && (plainLetters(text).includes(letters) || holdsWords(text)));
}
