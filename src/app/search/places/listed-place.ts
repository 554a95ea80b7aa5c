import type { Entity } from 'app/api/models/entity';
import type { SpecialOffer } from 'app/api/models/offer';
import type { PagedList } from 'app/api/models/paged-list';
import { takesBookings } from 'app/bookings/ways/booking-way';
import { pictureAddress } from 'app/shared/media/media-address';

/** A venue with the additional fields that its cards show. */
export interface ListedPlace extends Entity {
  showMenu?: boolean;
  canBook?: boolean;
  /** The URLs of the pictures on the venue's card. */
  cardImages?: string[];
  /** The venue's special offers. Don't confuse them with the field `offers`, which contains the venue's rewards. */
  activeOffers?: Pick<PagedList<SpecialOffer>, 'items'> | null;
}

/** Adds the fields for cards. `categoryImage` returns a category's picture key, for venues without pictures. */
export function listedPlace(place: Entity, categoryImage: (title: string) => string | null | undefined): ListedPlace {
  const { menu, menuImages, menuUrlList, menuPDFList, images, categories } = place;
  const pictures = images?.length
    ? images.map((key) => pictureAddress(key, 'entities', 600))
    : [categories?.length ? pictureAddress(categoryImage(categories[0]), 'categories', 600) : null];
  const cardImages = pictures.filter((address) => !!address) as string[];
  return {
    ...place,
    showMenu: !!menu || [menuImages, menuUrlList, menuPDFList].some((list) => !!list?.length),
    canBook: takesBookings(place),
    ...(cardImages.length && { cardImages }),
  };
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    places: ListedPlace;
    sliderPlaces: ListedPlace;
  }
}
