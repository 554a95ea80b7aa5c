import type { Subscriber } from 'app/api/models/subscriber';
import { plainLetters } from 'app/core/utils/helpers/text';
import { type VenueOrPromoter, nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { pictureAddress } from 'app/shared/media/media-address';

/** A followed venue or promoter, with the texts and pictures for its card or row. */
export interface ShownFollow {
  id: string;
  /** The followed venue or promoter. */
  target: VenueOrPromoter;
  isVenue: boolean;
  name: string;
  city?: string | null;
  logo: string | null;
  /** A photo of the venue, else the logo, else the picture of the venue's category. */
  picture: string | null;
}

type CategoryImage = (title: string | null | undefined) => string | null;

/** Prepares the followed venues and promoters for the list. Leaves out deleted ones. */
export function shownFollows(follows: Subscriber[], categoryImage: CategoryImage): ShownFollow[] {
  return follows.flatMap(({ id, entity, publisher }) => {
    const target = publisher ?? entity;
    if (!target) return [];
    const logo = pictureAddress(target.logo, 'logo', 400);
    return {
      id: id!,
      target,
      isVenue: !publisher,
      name: nameOf(target),
      city: entity?.city,
      logo,
      picture:
        pictureAddress(entity?.images?.[0], 'entities', 400) ??
        logo ??
        pictureAddress(categoryImage(entity?.categories?.[0]), 'categories', 400),
    };
  });
}

export function followsWith(term: string, follows: ShownFollow[]): ShownFollow[] {
  const wanted = plainLetters(term.trim());
  return follows.filter(({ name, city }) => [name, city ?? ''].some((text) => plainLetters(text).includes(wanted)));
}
