import type { Categories } from 'app/api/models/categories';

/**
 * The query with which the places tab finds the venues of the category or sub-category named `title`. Empty if there is
 * none with this name.
 */
export function badgeSearch(title: string, categories: Categories[] | null): Record<string, string> {
  const ofVenues = (categories ?? []).filter(({ type }) => type === 'ENTITY' || type === 'ENTITY_ADMIN');
  const isTitled = (category: { title?: string | null }) => category.title === title;
  if (ofVenues.some(isTitled)) return { category: title };
  return ofVenues.some(({ subCategories }) => subCategories?.some(isTitled)) ? { subCategory: title } : {};
}
