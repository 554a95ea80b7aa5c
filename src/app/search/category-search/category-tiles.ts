import type { Categories } from 'app/api/models/categories';
import { translate } from 'app/core/language/texts';

export interface CategoryTile extends Categories {
  /** Shown in place of the title, by which searches know the category. */
  displayTitle?: string;
}

export function asTile(category: Categories): CategoryTile {
  return category.title === 'Instagrammable'
    ? { ...category, displayTitle: translate('SEARCH.instagramWorthy') }
    : category;
}
