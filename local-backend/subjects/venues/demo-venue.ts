/*
 * Expands a title, a kind and a few optional facts into a full venue record. The title gives the
 * slug, and the slug gives the ids, the addresses on the web and the seed of the venue's own
 * `Chance`, so a venue's details do not depend on which other venues exist. The kind supplies the
 * texts, scenes, hours and menu type to choose from, and the city supplies streets, currency and
 * coordinates. Facts given by the caller are applied last and win.
 */
import { Chance } from '../../chance.ts';
import { cityNamed } from '../cities/demo-places.ts';
import { daysAgo } from '../shared/demo-dates.ts';
import { pictures, slugOf } from '../shared/demo-words.ts';
import { openHours } from './demo-hours.ts';
import { kinds, type Kind, type KindName } from './demo-kinds.ts';
import { menuFor } from './demo-menus.ts';

/**
 * The named fields steer the generation, while the others are copied onto the finished venue. A
 * misspelt field name is therefore not a type error.
 */
export interface VenueFacts {
  title: string;
  kind: KindName;
  city?: string;
  area?: string;
  /** The opening hours, as text for the function `openHours`. Default: the hours of the venue's kind. */
  hours?: string;
  /** Any other fields of the venue. */
  [field: string]: unknown;
}

const closings = [
  'Walk in, or book ahead at weekends.',
  'Parking is easy after six.',
  'Card and cash, dogs and children, all welcome.',
  'Ring the bell if the door is shut.',
  'There is always one more chair.',
  'Ask for the table by the window.',
  'The staff have been here since the first day, and it shows.',
  'Come early if you want a quiet word.',
  'It gets busy after payday.',
  'Bring a friend from out of town.',
];

/**
 * Pairs of a label and an icon name. `venue` adds the icon's prefix, 'fal'.
 */
const facilities = [
  ['Free Wi-Fi', 'wifi'],
  ['Parking', 'parking'],
  ['Step-free access', 'wheelchair'],
  ['Dogs welcome', 'paw'],
  ['Plugs at the tables', 'outlet'],
  ['Open fire', 'fire'],
  ['Changing table', 'baby-carriage'],
  ['Outdoor seats', 'chair'],
  ['Live music', 'user-music'],
  ['Mountain view', 'mountain'],
];

/**
 * The `null` entry stands for a venue that takes no bookings: `canBook` is then false.
 */
const bookingRoads = [
  { type: 'ENQUIRY', bookingProvider: 'ZELK' },
  { type: 'ENQUIRY', bookingProvider: 'ZELK', canAutoBook: true },
  { type: 'PHONE' },
  { type: 'EMAIL', bookingProvider: 'EMAIL' },
  null,
];

/**
 * Meant to be spread into the facts of a venue. Its `config` replaces the generated one as a
 * whole, and `more` can override the defaults set here.
 */
export const takesBookings = (bookingConfig: object, more: object = {}) => ({
  config: { canMessage: true, canBook: true, bookingConfig, ...more },
});

/** Creates a complete venue from a few facts. The rest is typical of its kind, and the same at every start. */
export function venue({ kind: kindName, hours, ...facts }: VenueFacts) {
  const { title, city: cityTitle = 'Cape Town', area } = facts;
  const slug = slugOf(title);
  // The order of the draws below is part of the result: a draw added, removed or moved changes the
  // values drawn after it, in every venue.
  const choose = new Chance(slug);
  const kind: Kind = kinds[kindName];
  const city = cityNamed(cityTitle);
  const price = choose.pick(kind.price);
  const street = choose.pick(city.streets);
  const phone = `${city.phonePrefix}0${choose.between(100, 199)}`;
  const email = `hello@${slug}.example`;
  const booking = choose.pick(bookingRoads);
  // Creation is at least 30 days ago and the last update at most 30, so a venue is never updated
  // before it was created.
  const monthsAgo = choose.between(1, 30);

  return {
    id: `venue-${slug}`,
    username: slug,
    nickname: title.replace(/^The /, ''),
    status: 'ACTIVE',
    publisherId: `business-${slug}`,
    owner: slug,
    createdAt: daysAgo(monthsAgo * 30),
    updatedAt: daysAgo(choose.between(0, 30)),

    city: cityTitle,
    area: area ?? 'na',
    address: {
      streetNameNumber: `${choose.between(2, 180)} ${street}`,
      addressLine1: area,
      city: cityTitle,
      country: city.country,
      postcode: city.country === 'United Kingdom' ? 'E0 0AA' : `${choose.between(6000, 8100)}`,
    },
    location: near(city.areas.find((candidate) => candidate.title === area)?.location ?? city.location, choose),

    summary: choose.pick(kind.summaries),
    description: `${choose.pick(kind.about)} ${choose.pick(closings)}`,
    emojiSummary: [`${kind.emoji} ${kind.categories[1]}`, choose.pick(kind.tags)],
    categories: [...kind.categories],
    tags: choose.pickSome(kind.tags, 2),
    cuisines: kind.cuisines ?? [],
    dietryOptions: choose.pickSome(['Halal', 'Vegan', 'Gluten Free', 'Celiac', 'Vegetarian'], choose.between(0, 3)),
    price,
    currency: city.currency,
    accessToZelkTrovane: true,
    features: choose
      .pickSome(facilities, choose.between(2, 5))
      .map(([name, icon]) => ({ title: name, icon: ['fal', icon] })),

    phone,
    internationalPhoneNumber: phone,
    email,
    websiteUrl: `https://${slug}.example`,
    socials: { instagram: slug.replaceAll('-', '.'), facebook: slug },
    canMessage: true,

    logo: `logo ${slug}.jpg`,
    images: pictures(startingAt(kind.scenes, choose.pick([0, 0, 0, 1, 2])), slug, choose.between(2, 4)),
    menu: kind.menu === 'none' ? null : menuFor(kind.menu, slug, price, city.currency.code, choose),

    openHours: openHours(hours ?? kind.hours, kind.vibes),
    config: { canMessage: true, canBook: Boolean(booking), loyaltyEnabled: false, bookingConfig: booking },
    maxBookingLimit: 12,
    acceptWalkIns: choose.chance(0.7),
    outdoorArea: choose.chance(0.4),
    outdoorHeating: choose.chance(0.2),
    score: choose.between(20, 70),
    verified: choose.chance(0.3),
    ...facts,
  };
}

export type Venue = ReturnType<typeof venue>;

/**
 * Rotates the list without losing entries: index 1 turns a, b, c into b, c, a. An index past the
 * end leaves the order as it is.
 */
function startingAt<T>(list: T[], index: number): T[] {
  return [...list.slice(index), ...list.slice(0, index)];
}

/** Returns a random location, a few streets from the given one. */
function near({ lat, lon }: { lat: number; lon: number }, choose: Chance) {
  // The sum of two draws lies near 0 more often than at the extremes. It is at most 200 / 40,000 =
  // 0.005 degrees, about 550 metres of latitude.
  const offset = () => (choose.between(-100, 100) + choose.between(-100, 100)) / 40_000;
  return { lat: round(lat + offset()), lon: round(lon + offset()) };
}

/**
 * Five decimals are a precision of about one metre: 18.423456 becomes 18.42346.
 */
function round(degrees: number): number {
  return Math.round(degrees * 1e5) / 1e5;
}
