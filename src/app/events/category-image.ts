import type { AnyEvent } from 'app/api/models/any-event';
import type { CategoriesService } from 'app/search/categories/categories.service';

/** The storage key of the picture for the event's category. Null if the event has its own pictures, or no category. */
export async function categoryImage(
  { images, categories }: AnyEvent,
  service: CategoriesService,
): Promise<string | null> {
  if (images?.length || !categories?.length) return null;
  // If a link opened the app on the event's page, the categories aren't loaded yet.
  await service.getCategories();
  return service.getCategoryImage(categories[0]);
}
