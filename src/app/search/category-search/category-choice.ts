/** The categories that the user has chosen, by title: all of them, or one category with at most one sub-category. */
export type CategoryChoice = 'All' | { categories: string[]; subCategories?: string[] };
