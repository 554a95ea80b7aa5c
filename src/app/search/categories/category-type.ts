import { names } from 'app/api/enums/names';
import type { Categories } from 'app/api/models/categories';

/** The kind of categories that a screen shows: those of venues or those of events. */
export const CategoryType = names('ENTITY', 'EVENT');
export type CategoryType = keyof typeof CategoryType;

/** The categories in the categories bar. */
export function categoriesOfBar(categories: Categories[], type: CategoryType): Categories[] {
  return categories.filter((category) => !category.isHidden && category.type === type);
}

/** The categories to choose from on other screens. Some of them aren't in the categories bar. */
export function categoriesToChoose(categories: Categories[], type: CategoryType): Categories[] {
  return categories.filter((category) => !category.isHidden && [type, `${type}_ADMIN`].includes(category.type ?? ''));
}
