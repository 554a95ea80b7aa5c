import type { Categories } from 'app/api/models/categories';
import type { Location } from 'app/api/models/location';
import { type ActiveCity, isAroundMe } from 'app/location/city.model';
import { isSamePlace } from 'app/location/same-place';
import { CategoryType, categoriesOfBar } from 'app/search/categories/category-type';
import type { ListedPlace } from 'app/search/places/listed-place';

/** What the places tab showed when the user left the app. The next start begins with it. */
export interface LastVisit {
  city: VisitedCity;
  categories: Categories[];
  places: ListedPlace[];
}

interface VisitedCity {
  title?: string | null;
  location?: Location | null;
  nearestCity?: string;
}

/** What cards and their quick links show. Hours are those of the week; a card itself finds out what holds now. */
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
  const { title, location } = city;
  return {
    city: { title, location, ...(isAroundMe(city) && { nearestCity: city.nearestCity }) },
    categories: categoriesOfBar(categories, CategoryType.ENTITY).map(({ id, title, type, icon }) => ({
      id,
      title,
      type,
      icon,
    })),
    places: places.map((place) => Object.fromEntries(cardFields.map((field) => [field, place[field]]))),
  };
}

/** Whether what was found in one city holds for the other. Without a position it is the nearest city of the last one. */
export function holdsIn(now: ActiveCity, before: VisitedCity): boolean {
  return isSamePlace(before, now) || (!!before.nearestCity && before.nearestCity === now.title);
}
