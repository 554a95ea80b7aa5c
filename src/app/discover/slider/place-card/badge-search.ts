import type { Categories } from 'app/api/models/categories';

/**
 * The query for the places tab that finds venues of a category or sub-category. A sub-category is searched on its
 * own.
 */
export function badgeSearch(title: string, categories: Categories[] | null): Record<string, string> {
  const ofVenues = (categories ?? []).filter(({ type }) => type === 'ENTITY' || type === 'ENTITY_ADMIN');
  const isTitled = (category: { title?: string | null }) => category.title === title;
  if (ofVenues.some(isTitled)) return { category: title };
  return ofVenues.some(({ subCategories }) => subCategories?.some(isTitled)) ? { subCategory: title } : {};
}
