/*
 * Turns follows into one flat shape for venues and promoters, so that a list can show and search
 * both in the same way. `listedFollows` builds the items, and `followsWith` narrows them by name
 * or city.
 */
import type { Entity } from 'app/api/models/entity';
import type { Subscriber } from 'app/api/models/subscriber';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';
import { pictureAddress } from 'app/shared/media/media-address';

/** A follow as its card and its row show it. */
export interface ListedFollow {
  id: string;
  /** What is followed. */
  target: VenueOrPromoter;
  isVenue: boolean;
  name: string;
  city?: string | null;
  picture: string | null;
}

type CategoryImage = (title: string | null | undefined) => string | null;

/** Without those whose venue or promoter is gone. */
export function listedFollows(follows: Subscriber[], categoryImage: CategoryImage): ListedFollow[] {
  // If a follow has both, the promoter counts. The empty array for a follow with neither adds
  // nothing to the result.
  return follows.flatMap(({ id, entity, publisher }) => {
    if (publisher) {
      const picture = pictureAddress(publisher.logo, 'logo', 400);
      return { id: id!, target: publisher, isVenue: false, name: publisher.businessName ?? '', picture };
    }
    if (!entity) return [];
    const picture = venuePicture(entity, categoryImage);
    return { id: id!, target: entity, isVenue: true, name: entity.title ?? '', city: entity.city, picture };
  });
}

/**
 * Ignores case and outer spaces, so " BAR " finds "Bar Inez". A blank term keeps all follows.
 */
export function followsWith(term: string, follows: ListedFollow[]): ListedFollow[] {
  const wanted = term.trim().toLowerCase();
  return follows.filter(({ name, city }) => [name, city].some((text) => text?.toLowerCase().includes(wanted)));
}

/**
 * Takes the first address that isn't null: logo, first image, then the first category's image.
 */
function venuePicture({ logo, images, categories }: Entity, categoryImage: CategoryImage): string | null {
  return (
    pictureAddress(logo, 'logo', 400) ??
    pictureAddress(images?.[0], 'entities', 400) ??
    pictureAddress(categoryImage(categories?.[0]), 'categories', 400)
  );
}
