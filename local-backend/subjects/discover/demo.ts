/*
 * Builds the demo records for promoted places, podcasts and topics from compact tables that list
 * little more than what differs between entries. The mapping in `records` adds ids, defaults and
 * dates counted from today. An entry's position matters: it sets the dates of promoted places, the
 * ids and dates of podcasts, and the ids and update dates of topics. Inserting or moving an entry
 * can therefore change the records that follow it.
 */
import { daysAgo, inDays } from '../shared/demo-dates.ts';

/** Promoted venues and events, by city. */
const featured: Record<string, [id: string, title?: string, linkText?: string, more?: object][]> = {
  'Cape Town': [
    ['event-harbour-lights-festival', 'Two days on the pier', 'See the line-up', { pinToTop: true }],
    ['venue-the-blue-room', 'Twelve seats and a piano', 'Have a look inside'],
    ['venue-skyline-nine', 'The sun goes down at seven', 'Take the lift'],
    ['event-disco-for-beginners', 'Four steps are enough', 'Get on the list'],
    ['venue-driftwood-social', 'No shoes, no problem', 'Go to the beach', { area: 'Camps Bay' }],
    ['event-chess-under-the-trees', 'Beginners play white', 'Bring a friend', { area: 'Gardens' }],
    ['venue-casa-lumen', undefined, undefined, { area: 'Gardens' }],
    ['event-winter-jazz-night', 'By candlelight', 'Get a seat', { area: 'Woodstock' }],
  ],
  Johannesburg: [
    ['venue-the-elevator', 'Up you go', 'See the view'],
    ['event-rooftop-vinyl', 'Bring one record', 'Get a ticket'],
  ],
  Stellenbosch: [['venue-the-cooperage', 'Barrels, bread and a view', 'Plan a tasting']],
  London: [
    ['venue-the-glass-pigeon', 'Soho, downstairs', 'Find the door'],
    ['event-arches-ale-fair', 'Nine arches, forty brewers', 'Get a glass'],
  ],
  Dubai: [['venue-forty-one', 'Above the heat', 'See the view']],
};

/**
 * The columns are title, list id, guest and picture, and `records` reads them by position. All
 * four are strings, so the compiler doesn't notice if two are swapped. The guest's name also goes
 * into the description and, in lower case with hyphens for spaces, into the portrait's file name.
 * Entries are two weeks apart: the first is 4 days old, the sixth 4 + 5 * 14 = 74.
 */
const podcasts = [
  ['Tables worth a haircut', 'list-mila-eats-first-1', 'Mila Adendorff', 'table haircut.jpg'],
  ['Open before you are', 'list-noor-before-nine-1', 'Noor Galant', 'coffee early.jpg'],
  ['Sandy feet welcome', 'list-jonty-outside-1', 'Jonty Prins', 'beach sandy feet.jpg'],
  ['Wine without the speech', 'list-refilwe-pours-1', 'Refilwe Maseko', 'wine no speech.jpg'],
  ['Where the DJs go on Mondays', 'list-sipho-after-dark-1', 'Sipho Ndaba', 'dance mondays.jpg'],
  ['Under the arches', 'list-theo-on-the-overground-1', 'Theo Marchbank', 'beer arches.jpg'],
];

/**
 * Only `type` is required. The index signature accepts any other field, so a misspelled name
 * compiles and ends up in the record. In the table below, a `url` topic carries `URL`, a `topic`
 * carries fields such as `category`, `tag` or `orderBy`, and the other types carry an `itemId`.
 */
interface Topic {
  title?: string;
  shortTitle?: string;
  subtitle?: string;
  type: 'topic' | 'url' | 'event' | 'repeat-event' | 'venue' | 'offer';
  [field: string]: unknown;
}

/** "around me" replaces the city's name if the user searches near their position instead of in a chosen city. */
const aroundCapeTown = ['Cape Town', 'around me'];

/**
 * The order decides the ids: the fourth entry becomes `topic-4`. It also decides which topics look
 * fresh, as the first three were updated 2 days ago and the others 40. The entries that use
 * `aroundCapeTown` share one array, so a change to it in place would show up in all of their
 * records.
 */
const topics: Topic[] = [
  {
    title: 'Sundowners with a view',
    shortTitle: 'Sundowners',
    type: 'topic',
    category: 'Drinks',
    subCategory: 'Rooftops',
  },
  { title: 'Coffee that is worth the detour', shortTitle: 'Coffee', type: 'topic', category: 'Coffee' },
  { title: 'Date night, sorted', shortTitle: 'Date night', type: 'topic', tag: 'Date Night', sliderTopic: true },
  {
    title: 'Dinner under two dollar signs',
    shortTitle: 'Good and cheap',
    type: 'topic',
    category: 'Restaurants',
    price: 1,
  },
  { title: 'The newest doors in town', shortTitle: 'New', type: 'topic', orderBy: 'createdAt', sliderTopic: true },
  { title: 'Best of the reviews', shortTitle: 'Top rated', type: 'topic', orderBy: 'reviewRating', sliderTopic: true },
  {
    title: 'Places that like your dog',
    shortTitle: 'Dogs welcome',
    type: 'topic',
    tag: 'Dog Friendly',
    sliderTopic: true,
  },
  {
    title: 'A long weekend lunch',
    shortTitle: 'Long lunch',
    type: 'topic',
    category: 'Wine Farms',
    daysOfWeek: [5, 6, 0],
  },
  { title: 'Still hungry at midnight', shortTitle: 'Late', type: 'topic', tag: 'Late Night', sliderTopic: true },
  {
    title: 'Somebody good plays tonight',
    type: 'event',
    itemId: 'event-piano-after-dark',
    allowedCities: aroundCapeTown,
  },
  {
    title: 'Sunday on the pier',
    type: 'repeat-event',
    itemId: 'repeat-event-harbour-market',
    allowedCities: aroundCapeTown,
  },
  {
    title: 'The table everybody talks about',
    type: 'venue',
    itemId: 'venue-otter-thistle',
    allowedCities: aroundCapeTown,
    pinToTop: true,
  },
  {
    title: 'How we choose our places',
    type: 'url',
    URL: 'https://zelk-trovane.example/how-we-choose',
    image: 'gallery how we choose.jpg',
  },
  { title: 'Under the arches', type: 'venue', itemId: 'venue-arch-fifteen', allowedCities: ['London'] },
  {
    title: 'Beach bars before the wind',
    type: 'topic',
    category: 'Outdoors',
    subCategory: 'Beach Bars',
    omittedCities: ['London', 'Johannesburg', 'Stellenbosch'],
  },
  {
    title: 'Two cocktails, one bill',
    subtitle: 'At The Blue Room',
    type: 'offer',
    itemId: 'offer-two-cocktails-one-bill-venue-the-blue-room',
    allowedCities: aroundCapeTown,
  },
  // A topic without a title is incomplete, so the app doesn't show it.
  { type: 'topic', category: 'Nightlife' },
];

/**
 * Each promoted place and topic is spread after the defaults, so its own fields win: `daysOfWeek:
 * [5, 6, 0]` replaces the empty list. For promoted places, the index restarts in each city, and
 * the first one there counts as paid. The start of the id decides which reference is filled:
 * `event-rooftop-vinyl`, second in its city, gets that `eventId`, the `entityId` "na", `paid:
 * false` and a creation date 2 days ago.
 */
export const records = {
  FeaturedPlace: Object.entries(featured).flatMap(([city, posts]) =>
    posts.map(([id, title, linkText, more], index) => ({
      id: `featured-${id}`,
      ...(id.startsWith('event') ? { eventId: id, entityId: 'na' } : { entityId: id, eventId: 'na' }),
      title,
      linkText,
      city,
      area: 'na',
      paid: index === 0,
      pinToTop: false,
      featuredUntil: inDays(30).toISOString(),
      createdAt: daysAgo(index + 1),
      updatedAt: daysAgo(index + 1),
      ...more,
    })),
  ),
  Podcast: podcasts.map(([title, listId, guest, picture], index) => ({
    id: `podcast-${index + 1}`,
    status: 'ACTIVE',
    title,
    description: `${guest} walks us through a favourite list, one place at a time.`,
    listId,
    entityId: 'na',
    images: [picture],
    listImage: picture,
    guests: [{ name: guest, image: `portrait ${guest.toLowerCase().replaceAll(' ', '-')}.jpg` }],
    createdAt: daysAgo(4 + index * 14),
    updatedAt: daysAgo(4 + index * 14),
  })),
  VenueCategoryTopics: topics.map((topic, index) => ({
    id: `topic-${index + 1}`,
    pinToTop: false,
    sliderTopic: false,
    daysOfWeek: [],
    omittedCities: [],
    allowedCities: [],
    createdAt: daysAgo(60),
    updatedAt: daysAgo(index < 3 ? 2 : 40),
    ...topic,
  })),
};
