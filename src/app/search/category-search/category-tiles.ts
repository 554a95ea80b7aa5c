import type { Categories } from 'app/api/models/categories';
import { translate } from 'app/core/language/texts';

export interface CategoryTile extends Categories {
  /** Shown instead of the title, which searches need unchanged. */
  displayTitle?: string;
}

export function asTile(category: Categories): CategoryTile {
  return category.title === 'Instagrammable'
    ? { ...category, displayTitle: translate('SEARCH.instagramWorthy') }
    : category;
}
