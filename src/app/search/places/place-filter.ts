import type { PlaceFilter } from 'app/api/models/search-inputs';
import type { PlaceSearchInputs } from './place-search.model';

/** Turns the filters of a screen into the backend's filter. */
export function placeFilter(inputs: PlaceSearchInputs): PlaceFilter {
  const { city, area, location, km, day, dayFilter, vibeFilter, cuisine, dietryOption, price, tags } = inputs;
  const { outdoorArea, rewardVenue, acceptWalkIns } = inputs;
  return {
    accessToZelkTrovane: true,
    ...{ day, dayFilter, vibeFilter, cuisine, dietryOption, price, tags, outdoorArea, rewardVenue, acceptWalkIns, km },
    ...(city && { city: city === 'around me' ? null : city }),
    ...(area ? { area, location: null } : { location }),
    categories: searchedCategories(inputs),
  };
}

/** Categories and sub-categories in one list, as the backend takes them. */
export function searchedCategories({ categories, subCategories }: PlaceSearchInputs): string[] | null | undefined {
  return subCategories?.length ? [...(categories ?? []), ...subCategories] : categories;
}
