/*
 * Builds the demo categories for venues and events from short hand-written descriptions. Each
 * description passes through `category`, which adds the fields that the records have in common and
 * asks `countsByCity` how many demo venues or events belong to it in each city. This happens once,
 * while the module loads, so the counts don't follow later changes in the store. A description's
 * position in its list decides its priority and whether it is pinned.
 */
import { cities } from '../cities/demo-places.ts';
import { events, repeatEvents } from '../events/demo.ts';
import { slugOf } from '../shared/demo-words.ts';
import { venues } from '../venues/demo.ts';

/**
 * Holds what differs from one category to the next. `category` derives the rest of the record.
 */
interface Kind {
  /**
   * Has to match the title in the `categories` of venues or events letter for letter, or the
   * counts stay at zero.
   */
  title: string;
  icon: string;
  /**
   * Serves as both the normal and the showcase image. Sub-categories don't inherit it, but get a
   * name built from their own scene.
   */
  picture: string;
  /**
   * Is passed on to the sub-categories.
   */
  colour: string;
  desc: string;
  /** Maps the title of each sub-category to what its picture shows, such as "pizza". */
  subCategories: Record<string, string>;
}

/**
 * The fields that venues, events and repeat events need to have in common, so that one function
 * can count them.
 */
interface Counted {
  status: string;
  city: string;
  /**
   * A record without an area still counts for its city.
   */
  area?: unknown;
  /**
   * Holds titles of categories and sub-categories in one flat list, such as "Restaurants" next to
   * "Sushi".
   */
  categories: string[];
}

const created = '2023-02-01T08:00:00.000Z';

/**
 * The order matters: Restaurants, Drinks and Coffee get the priorities 100, 99 and 98 and are
 * pinned, while Nightlife gets 97 and isn't. A category inserted at the top would push Coffee out
 * of the pinned ones.
 */
const venueCategories: Kind[] = [
  {
    title: 'Restaurants',
    icon: 'utensils-alt',
    picture: 'dinner for two.jpg',
    colour: '#c8553d',
    desc: 'From the corner grill to the long tasting menu.',
    subCategories: {
      'Fine Dining': 'table',
      Italian: 'pizza',
      Sushi: 'sushi',
      Steakhouse: 'grill',
      Vegan: 'salad',
      Seafood: 'fish',
    },
  },
  {
    title: 'Drinks',
    icon: 'cocktail',
    picture: 'cocktail at dusk.jpg',
    colour: '#e09f3e',
    desc: 'Cocktail bars, pubs and rooftops.',
    subCategories: {
      'Cocktail Bars': 'cocktail',
      'Wine Bars': 'wine',
      Rooftops: 'rooftop',
      'Craft Beer': 'beer',
      'Gin Bars': 'cocktail',
    },
  },
  {
    title: 'Coffee',
    icon: 'coffee',
    picture: 'coffee in the morning.jpg',
    colour: '#7f5539',
    desc: 'Roasters, bakeries and slow breakfasts.',
    subCategories: { Brunch: 'brunch', Bakeries: 'bakery', Roasteries: 'coffee' },
  },
  {
    title: 'Nightlife',
    icon: 'glass-cheers',
    picture: 'stage at midnight.jpg',
    colour: '#5f4bb6',
    desc: 'Where the evening goes on.',
    subCategories: { Clubs: 'dance', 'Live Music': 'stage', Karaoke: 'stage' },
  },
  {
    title: 'Outdoors',
    icon: 'umbrella-beach',
    picture: 'beach on sunday.jpg',
    colour: '#2a9d8f',
    desc: 'Terraces, gardens and picnic lawns.',
    subCategories: { Terraces: 'terrace', Picnics: 'picnic', 'Beach Bars': 'beach' },
  },
  {
    title: 'Wine Farms',
    icon: 'sunset',
    picture: 'vineyard in autumn.jpg',
    colour: '#8c2f39',
    desc: 'Tastings with a view.',
    subCategories: { Tastings: 'wine', 'Farm Restaurants': 'table' },
  },
  {
    title: 'Culture',
    icon: 'paint-brush-alt',
    picture: 'gallery by the window.jpg',
    colour: '#457b9d',
    desc: 'Galleries, theatres and small museums.',
    subCategories: { Galleries: 'gallery', Theatres: 'theatre' },
  },
];

/**
 * Positions start again at 0 here, so Live Music has the same priority as Restaurants, and three
 * event categories are pinned as well.
 */
const eventCategories: Kind[] = [
  {
    title: 'Live Music',
    icon: 'music',
    picture: 'stage in blue.jpg',
    colour: '#5f4bb6',
    desc: 'Concerts, sessions and open stages.',
    subCategories: { Jazz: 'stage', Indie: 'stage', Electronic: 'dance' },
  },
  {
    title: 'Food & Wine',
    icon: 'glass-cheers',
    picture: 'terrace with friends.jpg',
    colour: '#c8553d',
    desc: 'Markets, pairings and pop-up kitchens.',
    subCategories: { Markets: 'market', Tastings: 'wine' },
  },
  {
    title: 'Comedy',
    icon: 'microphone-stand',
    picture: 'stage for one.jpg',
    colour: '#e09f3e',
    desc: 'Stand-up and improvisation.',
    subCategories: {},
  },
  {
    title: 'Outdoor',
    icon: 'hiking',
    picture: 'mountain at sunrise.jpg',
    colour: '#2a9d8f',
    desc: 'Walks, runs and sunrise swims.',
    subCategories: { Hikes: 'mountain', Sports: 'beach' },
  },
];

/** A category that exists in the data, but isn't shown in the app. */
const hidden: Kind = {
  title: 'Zadad',
  icon: 'sun',
  picture: 'skyline at dusk.jpg',
  colour: '#457b9d',
  desc: 'The mood of a day.',
  subCategories: {},
};

/**
 * Gets the type `EVENT_ADMIN` below. As that begins with "EVENT", its counts come from the events,
 * and `categoryTree` includes it among the event categories.
 */
const festivals: Kind = {
  title: 'Festivals',
  icon: 'music',
  picture: 'stage festival.jpg',
  colour: '#e4572e',
  desc: 'The weekends that the city waits for.',
  subCategories: {},
};

/**
 * Turns a description into a record. The type is part of the id, so a venue category and an event
 * category could share a title without sharing an id.
 */
function category(type: string, kind: Kind, position: number) {
  const { title, icon, picture, colour, desc } = kind;
  return {
    id: slugOf(`${type} ${title}`),
    title,
    type,
    icon,
    colour,
    desc,
    image: picture,
    showcaseImage: picture,
    priority: 100 - position,
    isHidden: false,
    pinToDiscover: position < 3,
    discoverTitle: title,
    zelkEditTitle: `The ${title} Edit`,
    citiesAvailable: cities.map((city) => city.title),
    categoryCityCount: countsByCity(type, title),
    subCategories: Object.entries(kind.subCategories).map(([subTitle, scene]) => ({
      title: subTitle,
      image: `${scene} ${slugOf(subTitle)}.jpg`,
      showcaseImage: `${scene} ${slugOf(subTitle)}.jpg`,
      colour,
      desc: '',
      zelkEditTitle: subTitle,
      citiesAvailable: cities.map((city) => city.title),
      categoryCityCount: countsByCity(type, title, subTitle),
    })),
    createdAt: created,
    updatedAt: created,
  };
}

/** Counts the active venues or events with all of these categories, per city and area. Returns JSON text. */
function countsByCity(type: string, ...titles: string[]): string {
  // The prefix covers both `EVENT` and `EVENT_ADMIN`. Other types are counted among the venues.
  const all: Counted[] = type.startsWith('EVENT') ? [...events, ...repeatEvents] : venues;
  // A sub-category is counted together with its category, since its title alone can be ambiguous:
  // "Tastings" belongs to Wine Farms as well as to Food & Wine.
  const found = all.filter(
    ({ status, categories }) => status === 'ACTIVE' && titles.every((title) => categories.includes(title)),
  );
  const counts = cities.map((city) => {
    const inCity = found.filter((record) => record.city === city.title);
    // Areas are compared by their own title, without regard to `parentArea`. A venue in "Gardens"
    // adds 1 to Cape Town and 1 to Gardens, but nothing to City Bowl.
    const areas = city.areas.map(({ title }) => [title, { count: inCity.filter(({ area }) => area === title).length }]);
    // Cities without a match stay in the result with a count of 0, and cities without areas get an
    // empty object.
    return [city.title, { count: inCity.length, areas: Object.fromEntries(areas) }];
  });
  // With one match in Gardens, the text contains "Cape Town" with a count of 1, and within its
  // areas "Gardens" with 1 and the others with 0.
  return JSON.stringify(Object.fromEntries(counts));
}

/**
 * The last two follow on from the lists' lengths: `hidden` has position 7 and priority 93,
 * `festivals` position 4 and priority 96. Neither is pinned.
 */
export const records = {
  Categories: [
    ...venueCategories.map((kind, position) => category('ENTITY', kind, position)),
    ...eventCategories.map((kind, position) => category('EVENT', kind, position)),
    category('ENTITY', hidden, venueCategories.length),
    category('EVENT_ADMIN', festivals, eventCategories.length),
  ],
};
