import type { Categories } from 'app/api/models/categories';
import type { ActiveCity } from 'app/location/city.model';
import { type VisitedCity, visitedCity } from 'app/location/visited-city';
import { CategoryType, categoriesOfBar } from 'app/search/categories/category-type';
import type { ListedPlace } from 'app/search/places/listed-place';

/** The contents of the places tab when the user left the app. The next start begins with them. */
export interface LastVisit {
  city: VisitedCity;
  categories: Categories[];
  places: ListedPlace[];
}

/**
 * The venue fields that cards and their quick links need. `openHours` has the whole week; the card picks today's hours.
 */
const cardFields = [
  'id',
  'publisherId',
  'title',
  'summary',
  'description',
  'city',
  'area',
  'address',
  'location',
  'categories',
  'price',
  'logo',
  'images',
  'cardImages',
  'cardVideos',
  'openHours',
  'phone',
  'email',
  'websiteUrl',
  'canBook',
  'bookingUrl',
  'config',
  'showMenu',
  'menu',
  'menuImages',
  'menuUrlList',
  'menuPDFList',
  'entityFeatures',
  'venueSafetyData',
] satisfies (keyof ListedPlace)[];

export function visitOf(city: ActiveCity, categories: Categories[], places: ListedPlace[]): LastVisit {
  return {
    city: visitedCity(city),
    categories: categoriesOfBar(categories, CategoryType.ENTITY).map(({ id, title, type, icon }) => ({
      id,
      title,
      type,
      icon,
    })),
    places: places.map((place) => Object.fromEntries(cardFields.map((field) => [field, place[field]]))),
  };
}
