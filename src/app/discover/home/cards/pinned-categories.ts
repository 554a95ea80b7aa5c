import type { Categories } from 'app/api/models/categories';
import { CategoryType } from 'app/search/categories/category-type';
import type { CategoryChoice } from 'app/search/category-search/category-choice';
import { asTile } from 'app/search/category-search/category-tiles';
import { pictureAddress } from 'app/shared/media/media-address';

/** The categories for the home tab, two in a row. If their number is odd, the last one takes up a whole row. */
export function pinnedCategories(categories: Categories[]) {
  const pinned = categories.filter(({ pinToDiscover }) => pinToDiscover);
  return pinned.map((category, index) => {
    const isWide = index % 2 === 0 && index === pinned.length - 1;
    return {
      category,
      isWide,
      text: category.discoverTitle || asTile(category).displayTitle || category.title,
      picture: pictureAddress(category.showcaseImage || category.image, 'categories', isWide ? 640 : 320),
    };
  });
}

export const typeOfCategory = ({ type }: Categories) =>
  type?.startsWith(CategoryType.EVENT) ? CategoryType.EVENT : CategoryType.ENTITY;

/**
 * Whether a tap on the category first opens a modal for choosing a sub-category. False for categories that this modal
 * leaves out (`isHidden`).
 */
export const hasParts = ({ subCategories, isHidden }: Categories) => !!subCategories?.length && !isHidden;

/** Turns the chosen category into filters for the places tab or the events tab. */
export function filtersOf(choice: CategoryChoice): { category?: string; subCategory?: string } {
  return choice === 'All' ? {} : { category: choice.categories[0], subCategory: choice.subCategories?.[0] };
}
