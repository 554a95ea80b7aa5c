import type { AnyEvent } from 'app/api/models/any-event';
import type { CategoriesService } from 'app/search/categories/categories.service';

/** The picture key of a category, which stands in for an event without pictures. */
export async function categoryImage(
  { images, categories }: AnyEvent,
  service: CategoriesService,
): Promise<string | null> {
  if (images?.length || !categories?.length) return null;
  // The event may be the first thing that the app shows.
  await service.getCategories();
  return service.getCategoryImage(categories[0]);
}
