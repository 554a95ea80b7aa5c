/**
 * The number of venues of a category in each city, and in each area of a city. The keys are the titles of the cities
 * and areas.
 */
export type CategoryCityCount = Record<string, { count: number; areas?: Record<string, { count: number }> }>;

export interface SubCategory<Count = CategoryCityCount> {
  title?: string | null;
  desc?: string | null;
  colour?: string | null;
  image?: string | null;
  showcaseImage?: string | null;
  zelkEditTitle?: string | null;
  citiesAvailable?: string[] | null;
  categoryCityCount?: Count | null;
}

/** A venue or event category. */
export interface Categories<Count = CategoryCityCount> extends SubCategory<Count> {
  id?: string;
  type?: string | null;
  priority?: number | null;
  isHidden?: boolean | null;
  pinToDiscover?: boolean | null;
  discoverTitle?: string | null;
  icon?: string | null;
  subCategories?: SubCategory<Count>[] | null;
}

/** A category as the backend sends it: the numbers of venues are a JSON text. */
export type CategoriesReply = Categories<string>;

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    allCategories: Categories[];
    categories: Categories[];
  }
}
