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

/** Categories and sub-categories side by side, by their own titles. */
export function tilesWith(text: string, tiles: CategoryTile[]): CategoryTile[] {
  const matches = ({ title }: CategoryTile) => !!title?.toLowerCase().includes(text.toLowerCase());
  return tiles.flatMap((tile) => [tile, ...(tile.subCategories ?? [])].filter(matches));
}
