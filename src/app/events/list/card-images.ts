import type { AnyEvent } from 'app/api/models/any-event';
import { pictureAddress } from 'app/shared/media/media-address';
import type { CardImage } from '../listed-event';

/** The pictures for an event's card: of the event and its venue or, if both have none, of the event's category. */
export function cardImages(
  { images, entity, categories }: AnyEvent,
  categoryImage: (title: string) => string | null,
): CardImage[] {
  const pictures = [...picture('events', images?.[0], 600), ...picture('entities', entity?.images?.[0])];
  if (pictures.length || !categories?.length) return pictures;
  return picture('categories', categoryImage(categories[0]), 600);
}

function picture(type: CardImage['type'], key?: string | null, size?: number): CardImage[] {
  const image = pictureAddress(key, type, size);
  return image ? [{ image, type }] : [];
}
