import type { PlaceSearchInputs } from './places/place-search.model';

/** Only restaurants are told apart by what they cook. */
export const hasCuisines = (category: string) => category === 'Restaurants';

/** What another main category, or none, means for the filters that belong to the one before. */
export function mainCategory(title: string | null | undefined) {
  return {
    categories: title ? [title] : [],
    subCategories: [],
    ...(title && !hasCuisines(title) && { cuisine: null, dietryOption: null }),
  } satisfies PlaceSearchInputs;
}
