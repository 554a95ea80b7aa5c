import type { RecordStore } from '../../record-store.ts';

/** The titles of the sub-categories, by the title of their category. */
export type CategoryTree = Map<string, string[]>;

export function categoryTree(store: RecordStore, type: 'ENTITY' | 'EVENT'): CategoryTree {
  const categories = store.all('Categories').filter((category) => String(category.type).startsWith(type));
  return new Map(
    categories.map(({ title, subCategories }) => [
      String(title),
      (subCategories as { title: string }[]).map((category) => category.title),
    ]),
  );
}

/**
 * The app sends chosen categories and sub-categories in one list. Something belongs there with any of the
 * categories, and among several sub-categories of one category with any of those.
 */
export function isOfChosen(own: string[], chosen: string[], tree: CategoryTree): boolean {
  const chosenWithin = (category: string) => tree.get(category)?.filter((title) => chosen.includes(title)) ?? [];
  const narrowing = chosen.flatMap(chosenWithin);
  return chosen
    .filter((title) => !narrowing.includes(title))
    .some((title) => {
      const within = chosenWithin(title);
      return own.includes(title) && (!within.length || within.some((subTitle) => own.includes(subTitle)));
    });
}
