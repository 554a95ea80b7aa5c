import type { PlaceSearchInputs } from './places/place-search.model';

/** Whether the venues of a category can be filtered by cuisine: only restaurants can. */
export const hasCuisines = (category: string) => category === 'Restaurants';

/**
 * The filters after a change of the main category. Removes the sub-categories, and also the cuisine and diet if the new
 * category can't be filtered by cuisine.
 */
export function mainCategory(title: string | null | undefined) {
  return {
    categories: title ? [title] : [],
    subCategories: [],
    ...(title && !hasCuisines(title) && { cuisine: null, dietryOption: null }),
  } satisfies PlaceSearchInputs;
}
