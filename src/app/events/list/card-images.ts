import { pictureAddress } from 'app/shared/media/media-address';
import type { AnyEvent } from '../any-event';
import type { CardImage } from '../listed-event';

/** `categoryImage` gives the picture key of a category, which stands in where neither event nor venue has any. */
export function cardImages(
  { images, entity, categories }: AnyEvent,
  categoryImage: (title: string) => string | null,
): CardImage[] {
  const own = { image: pictureAddress(images?.[0], 'events', 600), type: 'events' as const };
  const venue = { image: pictureAddress(entity?.images?.[0], 'entities'), type: 'entities' as const };
  const category = {
    image: categories?.length ? pictureAddress(categoryImage(categories[0]), 'categories', 600) : null,
    type: 'categories' as const,
  };
  const pictures = own.image || venue.image ? [own, venue] : [category];
  return pictures.flatMap(({ image, type }) => (image ? { image, type } : []));
}
