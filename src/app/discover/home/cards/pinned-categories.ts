import type { Categories } from 'app/api/models/categories';
import { CategoryType } from 'app/search/categories/category-type';
import type { CategoryChoice } from 'app/search/category-search/category-choice';
import { asTile } from 'app/search/category-search/category-tiles';
import { pictureAddress } from 'app/shared/media/media-address';

/** The categories that the home tab shows, two in a row; a last one that is left over has a row of its own. */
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

/** Whether the user is asked for a part of the category; the chooser doesn't know hidden ones. */
export const hasParts = ({ subCategories, isHidden }: Categories) => !!subCategories?.length && !isHidden;

/** The filters with which a tab opens. */
export function filtersOf(choice: CategoryChoice): { category?: string; subCategory?: string } {
  return choice === 'All' ? {} : { category: choice.categories[0], subCategory: choice.subCategories?.[0] };
}
