import type { AnyEvent } from 'app/api/models/any-event';
import type { CategoriesService } from 'app/search/categories/categories.service';

/** The picture key of the category, for an event without pictures. Null if it has pictures, or no category. */
export async function categoryImage(
  { images, categories }: AnyEvent,
  service: CategoriesService,
): Promise<string | null> {
  if (images?.length || !categories?.length) return null;
  // The event may be the first page that the app shows, before the categories are loaded.
  await service.getCategories();
  return service.getCategoryImage(categories[0]);
}
