import type { Categories } from 'app/api/models/categories';
import { type ActiveCity, isWebPlace } from 'app/location/city.model';
import { categoriesInCity } from 'app/search/categories/categories-in-city';
import { CategoryType, categoriesToChoose } from 'app/search/categories/category-type';
import { type PlaceSearch, type PlaceSearchInputs, isMidpoint } from 'app/search/places/place-search.model';

/**
 * Returns the search for the next city. Removes the point to search around, and categories without venues in that city.
 */
export function leaveCity(
  { filters, sort, around }: PlaceSearch,
  next: ActiveCity,
  categories: Categories[] | null,
): PlaceSearch {
  const isOrderOfPoint = isMidpoint(around) && sort?.field === 'location';
  // For a place from the external map service, the app offers the previous city's categories: keep the chosen ones.
  const isKnown = !!categories?.length && !isWebPlace(next);
  return {
    filters: isKnown ? { ...filters, ...offered(filters, categoriesInCity(categories, next)) } : filters,
    sort: isOrderOfPoint ? null : sort,
  };
}

/** The chosen categories and sub-categories that the city has. */
function offered({ categories, subCategories }: PlaceSearchInputs, inCity: Categories[]): PlaceSearchInputs {
  const choice = categoriesToChoose(inCity, CategoryType.ENTITY);
  const isOffered = (title: string, among: { title?: string | null }[]) => among.some((one) => one.title === title);
  const parts = choice
    .filter(({ title }) => !categories?.length || categories.includes(title!))
    .flatMap((category) => category.subCategories ?? []);
  return {
    categories: categories?.filter((title) => isOffered(title, choice)),
    subCategories: subCategories?.filter((title) => isOffered(title, parts)),
  };
}
