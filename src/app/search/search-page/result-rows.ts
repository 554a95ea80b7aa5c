/*
 * Turns each kind of search result into the same row shape, so that one section component can draw
 * them all. Each builder keeps the record it was given and derives the texts and the picture from
 * it. The builders hold no state and tolerate missing fields: a missing text or picture leaves its
 * part of the row empty.
 */
import type { Artist } from 'app/api/models/artist';
import type { Categories } from 'app/api/models/categories';
import type { City, CityArea } from 'app/api/models/city';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { translate } from 'app/core/language/texts';
import { fullName } from 'app/core/utils/helpers/full-name';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { titleCase } from 'app/core/utils/helpers/text';
import { daysAndHours } from 'app/shared/event-dates/event-days';
import { whenIs } from 'app/shared/event-dates/when-is';
import { niceWhen } from 'app/shared/event-dates/when-texts';
import { pictureAddress } from 'app/shared/media/media-address';
import { isInCities } from '../search-order';
import type { FoundEvent, RecentSearch, WebPlace } from '../search.model';
import { valueName } from '../value-name';

/** A row of the search page: the texts and the picture for a record, and the record that a tap opens. */
export interface ResultRow<T> {
  /**
   * The given object itself, not a copy. The section tracks its rows by this identity, so a new
   * object for the same result makes the list draw that row again.
   */
  record: T;
  title?: string | null;
  note?: string | null;
  picture?: string | null;
}

/**
 * Only areas carry the key `parentCity`, so its presence tells an area from a city. A city gets no
 * note.
 */
export const cityRow = (place: City | CityArea): ResultRow<City | CityArea> => ({
  record: place,
  title: place.title,
  note: 'parentCity' in place ? place.parentCity : null,
  picture: pictureAddress(place.images?.[0], 'cities', 60),
});

export const categoryRow = (category: Categories): ResultRow<Categories> => ({
  record: category,
  title: category.title,
  picture: pictureAddress(category.image, 'categories', 60),
});

/**
 * The record stays the raw cuisine, which a tap passes on, while the title is its display name.
 */
export const cuisineRow = (cuisine: string): ResultRow<string> => ({ record: cuisine, title: valueName(cuisine) });

export const recentRow = (recent: RecentSearch): ResultRow<RecentSearch> => ({
  record: recent,
  title: recent.resultType === 'zelkfluencer' ? fullName(recent) : recent.title,
});

/**
 * The area "na" means that there is none. "cape town" and "sea point" are first joined to "cape
 * town - sea point", then put in title case as a whole.
 */
export const venueRow = (venue: Entity): ResultRow<Entity> => ({
  record: venue,
  title: venue.title,
  note: titleCase(joined(' - ', venue.city, venue.area === 'na' ? null : venue.area)),
  picture: logoOrPicture(venue, 'entities'),
});

/** The row for an event. It names the event's city if that isn't the active one. */
export const eventRow = (event: FoundEvent, city?: string | null): ResultRow<FoundEvent> => ({
  record: event,
  title: event.title,
  note: joined(' · ', whenText(event), city && !isInCities(event, [city]) ? titleCase(event.city ?? '') : null),
  picture: logoOrPicture(event, 'events'),
});

export const webPlaceRow = (place: WebPlace): ResultRow<WebPlace> => ({
  record: place,
  title: translate('SEARCH.areaAround', { place: place.name }),
});

export const listRow = (list: DisplayedList): ResultRow<DisplayedList> => ({
  record: list,
  title: list.title,
  note: list.user && fullName(list.user),
  picture: pictureAddress(list.mainImage, list.imgType ?? 'entities', 800),
});

export const influencerRow = (user: User): ResultRow<User> => ({
  record: user,
  title: fullName(user),
  note: user.username,
  picture: pictureAddress(user.profilePicture, 'profile-pictures', 200),
});

export const artistRow = (artist: Artist): ResultRow<Artist> => ({
  record: artist,
  title: artist.title,
  note: artist.country,
  picture: pictureAddress(artist.images?.[0], 'artist', 400),
});

/**
 * Prefers the logo. The first image is used only if there is no address for the logo, and if that
 * has none either, the section shows its icon.
 */
function logoOrPicture({ logo, images }: { logo?: string | null; images?: string[] | null }, folder: string) {
  return pictureAddress(logo, 'logo', 100) ?? pictureAddress(images?.[0], folder, 200);
}

/**
 * Leaves out null, undefined and empty texts, so that no separator is left dangling. Without any
 * text, the result is an empty string, for which the section draws no note.
 */
const joined = (separator: string, ...texts: (string | null | undefined)[]) =>
  texts.filter((text) => !!text).join(separator);

/**
 * An event without a start date counts as a repeating one and is described by its weekdays and
 * hours.
 */
function whenText(event: FoundEvent): string {
  if (!event.startDate) return daysAndHours(event);
  const when = whenIs(event);
  return when ? niceWhen(when) : '';
}
