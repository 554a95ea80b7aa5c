import { names } from 'app/api/enums/names';
import type { Categories } from 'app/api/models/categories';

/** Whose categories a screen shows: those of venues or those of events. */
export const CategoryType = names('ENTITY', 'EVENT');
export type CategoryType = keyof typeof CategoryType;

/** What the categories bar offers. */
export function categoriesOfBar(categories: Categories[], type: CategoryType): Categories[] {
  return categories.filter((category) => !category.isHidden && category.type === type);
}

/** What a user can choose from elsewhere: some of these are not in the bar. */
export function categoriesToChoose(categories: Categories[], type: CategoryType): Categories[] {
  return categories.filter((category) => !category.isHidden && [type, `${type}_ADMIN`].includes(category.type ?? ''));
}
