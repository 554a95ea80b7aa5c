import type { MenuSection } from 'app/api/models/menu';

/** The sections with the items whose title or description holds all words of the term; all of them without a term. */
export function findInMenu(sections: MenuSection[], term: string | null): MenuSection[] {
  const words = term?.toLowerCase().split(/\s+/).filter(Boolean);
  if (!words?.length) return sections;
  return sections
    .map((section) => ({
      ...section,
      items: section.items?.filter(({ title, description }) => {
        const text = `${title ?? ''} ${description ?? ''}`.toLowerCase();
        return words.every((word) => text.includes(word));
      }),
    }))
    .filter(({ items }) => items?.length);
}
