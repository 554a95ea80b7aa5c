import type { RecordStore } from '../../record-store.ts';

/** Maps the title of each category to the titles of its sub-categories. */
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
 * Whether a venue or event with the categories `own` is in one of the chosen categories. A chosen sub-category narrows
 * its category: "Restaurants" with "Sushi" matches only sushi restaurants.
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
