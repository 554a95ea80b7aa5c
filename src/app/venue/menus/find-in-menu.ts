import type { MenuSection } from 'app/api/models/menu';
import { plainLetters } from 'app/core/utils/helpers/text';

/**
 * The menu's sections, with only the items whose title or description contains all words of the search term. Without a
 * term, all items.
 */
export function findInMenu(sections: MenuSection[], term: string | null): MenuSection[] {
  const words = plainLetters(term ?? '').match(/\S+/g);
  if (!words) return sections;
  return sections
    .map((section) => ({
      ...section,
      items: section.items?.filter(({ title, description }) => {
        const text = plainLetters(`${title ?? ''} ${description ?? ''}`);
        return words.every((word) => text.includes(word));
      }),
    }))
    .filter(({ items }) => items?.length);
}
