import type { Categories, CategoryCityCount, SubCategory } from 'app/api/models/categories';
import { type ActiveCity, isArea } from 'app/location/city.model';

/** A city for which the backend doesn't count venues by category. The app offers all categories there. */
const uncountedCity = 'Dubai';

/** The categories and sub-categories that have more than one venue in the city. Event categories always stay. */
export function categoriesInCity(categories: Categories[], city: ActiveCity | null): Categories[] {
  const title = nearestCityOf(city) ?? city?.title;
  const parentCity = isArea(city) ? city.parentCity : undefined;
  if (!title || title === 'around me' || (parentCity ?? title) === uncountedCity) return categories;

  // The backend counts the venues of a district under the areas within it, so add up the areas' counts.
  const areas = isArea(city) ? [city, ...(city.areas ?? [])] : [];
  const countOf = (counts: CategoryCityCount | null | undefined) =>
    parentCity
      ? areas.reduce((count, area) => count + (counts?.[parentCity]?.areas?.[area.title]?.count ?? 0), 0)
      : (counts?.[title]?.count ?? 0);
  const hasVenues = ({ categoryCityCount }: SubCategory) => countOf(categoryCityCount) > 1;

  return categories
    .filter((category) => isOfEvents(category) || hasVenues(category))
    .map((category) =>
      isOfEvents(category) ? category : { ...category, subCategories: category.subCategories?.filter(hasVenues) },
    );
}

function nearestCityOf(city: ActiveCity | null): string | undefined {
  return city && 'nearestCity' in city ? city.nearestCity : undefined;
}

function isOfEvents({ type }: Categories): boolean {
  return type === 'EVENT' || type === 'EVENT_ADMIN';
}
