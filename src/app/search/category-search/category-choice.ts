/** The result of the category chooser, in titles: everything, or a category with at most one sub-category. */
export type CategoryChoice = 'All' | { categories: string[]; subCategories?: string[] };
