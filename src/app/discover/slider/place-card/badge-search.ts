import type { Categories } from 'app/api/models/categories';

/** The parameters of the places tab for the title of a category, or of a sub-category without its category. */
export function badgeSearch(title: string, categories: Categories[] | null): Record<string, string> {
  const ofVenues = (categories ?? []).filter(({ type }) => type === 'ENTITY' || type === 'ENTITY_ADMIN');
  const isTitled = (category: { title?: string | null }) => category.title === title;
  if (ofVenues.some(isTitled)) return { category: title };
  return ofVenues.some(({ subCategories }) => subCategories?.some(isTitled)) ? { subCategory: title } : {};
}
