import type { Categories } from 'app/api/models/categories';
import { translate } from 'app/core/language/texts';

export interface CategoryTile extends Categories {
  /** The name to show, if it differs from the title. The title itself must stay unchanged, since searches use it. */
  displayTitle?: string;
}

export function asTile(category: Categories): CategoryTile {
  return category.title === 'Instagrammable'
    ? { ...category, displayTitle: translate('SEARCH.instagramWorthy') }
    : category;
}
