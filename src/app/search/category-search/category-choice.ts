/** What the category chooser answers, in titles: everything, or one category with at most one of its sub-categories. */
export type CategoryChoice = 'All' | { categories: string[]; subCategories?: string[] };
