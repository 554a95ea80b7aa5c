/*
 * Lists the demo venues whose facts are written by hand and turns them into full records. Each
 * entry states only what is particular about a venue, and `venue` gets these facts one by one when
 * the module loads. Small helpers build repeated parts such as videos and features, and shared
 * objects are spread into entries that have a publisher or a place in common. In an object literal
 * the later key wins, so the position of a spread decides what it may override. A key set to null,
 * such as `menu: null`, is still present, which differs from leaving the key out.
 */
import { daysAgo } from '../shared/demo-dates.ts';
import { pictures } from '../shared/demo-words.ts';
import { bookable } from './demo-bookable.ts';
import { takesBookings, venue, type VenueFacts } from './demo-venue.ts';

/**
 * Read once on import, in the local time zone, so the awards stay recent whenever the demo runs,
 * but a process that runs past New Year keeps the old year. Awards store the year as text: when
 * started in 2025, The Blue Room won in "2025" and Salt & Ember, with `thisYear - 1`, in "2024".
 * That keeps both a current and a past winner in the data.
 */
const thisYear = new Date().getFullYear();

/**
 * Only the key and the state vary; the duration and the file types are the same for each video.
 * `video('evening')` gives a completed video, while The Velvet Anchor passes `'PROGRESSING'` to
 * have one that isn't ready, both in `videoData` and in `pageVideos`. A key needn't be unique: The
 * Blue Room and Hollow Oak both use `harbour`, and each call makes a new object.
 */
const video = (key: string, state = 'COMPLETED') => ({ key, state, duration: 6, types: ['webm', 'mp4'] });

/**
 * Builds one entry of `entityFeatures`, always active. The images come before the description in
 * the parameters, unlike in the result. The list of images may be empty, as for the back garden of
 * Otter & Thistle, and the booking link may be left out, as for the cocktail class. In that case
 * `bookUrl` is still a key, with the value undefined, which `JSON.stringify` drops. The Map Room
 * has both several images and a link.
 */
const feature = (title: string, images: string[], description: string, bookUrl?: string) => ({
  title,
  description,
  images,
  bookUrl,
  status: 'ACTIVE',
});

/** The start of the URLs of venue websites that the local backend serves, see `services/websites.ts`. */
const websites = 'http://localhost:8101/websites';

/** A venue with data for every section of the venue page. */
const theBlueRoom: VenueFacts = {
  title: 'The Blue Room',
  kind: 'cocktailBar',
  area: 'Bree Street',
  hours: '18-2',
  publisherId: 'publisher-night-garden',
  score: 99,
  price: 3,
  summary: 'Low lamps, cold glasses and a piano that knows your song.',
  description:
    'Behind the blue door on Bree Street lies a long, low room with twelve seats at the bar and velvet everywhere else. The drinks list is a map of the city: every street has its own. At nine the piano starts; at midnight somebody sings. Say what you usually drink and the bar will take it somewhere better.',
  uniqueAspect: 'Every drink is named after a street, and the street decides what goes in.',
  emojiSummary: ['🍸 Cocktails', '🎹 Piano', '🌙 Late'],
  tags: ['Date Night', 'Late Night', 'Live Piano'],
  verified: true,
  featured: true,
  images: pictures(['cocktail', 'bistro', 'stage', 'table', 'rooftop'], 'the blue room', 5),
  videoData: [video('evening'), video('evening-entitycard')],
  cardVideos: [video('evening')],
  pageVideos: [video('harbour')],
  features: [
    { title: 'Free Wi-Fi', icon: ['fal', 'wifi'] },
    { title: 'Live music', icon: ['fal', 'user-music'] },
    { title: 'Step-free access', icon: ['fal', 'wheelchair'] },
    { title: 'Open fire', icon: ['fal', 'fire'] },
    { title: 'Sofas', icon: ['fal', 'couch'] },
    { title: 'Cloakroom' },
  ],
  entityFeatures: [
    feature(
      'The Map Room',
      ['gallery the blue room.jpg', 'table the map room.jpg', 'wine the map room.jpg'],
      'A table for ten behind the bookcase, with its own bartender.',
      'https://the-blue-room.example/map-room',
    ),
    feature('Cocktail class', ['cocktail class.jpg'], 'Three drinks, two hours, one apron. Saturdays at four.'),
  ],
  checklist: {
    title: 'Before you come',
    listItems: ['Over 18s after nine', 'Smart, not stiff', 'Tables are held for fifteen minutes'],
  },
  extraInfo: [
    { title: 'Do I need to book?', content: 'At weekends, yes. In the week there is nearly always a stool.' },
    { title: 'Is there food?', content: 'Small plates until eleven, toasted sandwiches until the end.' },
    { title: 'May I bring my dog?', content: 'Until eight, if it likes pianos.' },
    { title: 'Do you have drinks without alcohol?', content: 'Nine of them, and they are the best ones.' },
    { title: 'Can I hire the place?', content: 'Sundays and Mondays. Send us a message.' },
    { title: 'Is there parking?', content: 'Behind the building, free after six.' },
    { title: 'Who plays the piano?', content: 'Whoever is brave. From nine on, Inez Marlow.' },
  ],
  nearbyStations: [
    { title: 'Lower Bree', type: 'bus_stop', distance: 180 },
    { title: 'Central Station', type: 'train_station', distance: 950 },
  ],
  venueSafetyData: {
    title: 'Getting home safely',
    description: 'Our door team looks after you until you sit in your ride.',
    list: ['Staff trained in first aid', 'A quiet word at the bar is enough', 'A lit waiting area at the door'],
    links: ['https://the-blue-room.example/safety'],
    updated: daysAgo(80),
  },
  zelkReview: {
    score: 5,
    title: 'The best seat is at the bar',
    review:
      '<p>We came for one drink and stayed for the piano. Order the <b>Rope Walk</b>, sit at the bar and listen.</p><p>All the streets are on <a href="https://the-blue-room.example/drinks">the drinks list</a>.</p>',
    reviewer: 'Thandi Abelman',
    reviewerPhoto: 'portrait thandi.jpg',
    createdAt: daysAgo(120),
  },
  zelkAwards: [{ date: `${thisYear}`, type: 'WINNER' }],
  virtualTourUrl: 'https://the-blue-room.example/tour',
  socials: { facebook: 'thebluerm', instagram: 'thebluerm', twitter: 'thebluerm', tiktok: 'thebluerm' },
  mediaChannels: { spotifyUrl: 'https://the-blue-room.example/playlist' },
  ...takesBookings(
    { type: 'BOOKING', bookingProvider: 'ZELK', canAutoBook: true, bookingDurationMins: 90 },
    {
      loyaltyEnabled: true,
      enterVenueCheckInEnabled: true,
      colourScheme: { primary: '#23395b', secondary: '#b8d8e3' },
      autoResponseMessage: 'Hello! We are behind the bar and will write back as soon as our hands are dry.',
    },
  ),
};

/** Special cases, to check how the app shows them: for example, a venue without opening hours. */
const special: VenueFacts[] = [
  theBlueRoom,
  {
    title: 'Salt & Ember',
    kind: 'steakhouse',
    area: 'Gardens',
    publisherId: 'publisher-salt-and-ember',
    score: 96,
    price: 4,
    menu: null,
    menuImages: ['food', 'sides', 'evening'].map((part) => `menu salt and ember ${part}.jpg`),
    bookingUrl: 'https://salt-and-ember.example/book',
    zelkAwards: [{ date: `${thisYear - 1}`, type: 'WINNER' }],
    ...takesBookings(
      { type: 'ENQUIRY' },
      { loyaltyEnabled: true, enterVenueCheckInEnabled: true, colourScheme: { primary: '176,72,40' } },
    ),
  },
  {
    title: 'Marigold Kitchen',
    kind: 'vegan',
    area: 'Kloof Street',
    hours: '8-17 8-17 8-17 8-17 8-2 9-2 9-15',
    score: 88,
    menu: null,
    menuUrlList: [{ title: 'Menu', url: `${websites}/marigold-kitchen/menu` }],
    ...takesBookings({ type: 'EMAIL', bookingProvider: 'EMAIL', bookingEmails: ['table@marigold-kitchen.example'] }),
  },
  {
    title: 'The Night Kitchen',
    kind: 'brunch',
    area: 'Woodstock',
    hours: 'allday',
    score: 84,
    summary: 'Pancakes at four in the morning, no questions.',
    ...takesBookings(
      { type: 'PHONE', bookingPhoneNumber: '+27 21 555 0140' },
      {
        autoResponseMessage: `Good morning! Or good night, we have lost track.

The pancakes are on, so we write back between two flips.

Is it urgent? Then just come over. There is syrup.`,
      },
    ),
  },
  {
    title: 'The Old Signal House',
    kind: 'seafood',
    area: 'Green Point',
    hours: 'closed',
    score: 40,
    summary: 'Closed for the winter; the oysters are resting.',
    menu: null,
    menuUrlList: [
      { title: 'Lunch', url: `${websites}/the-old-signal-house/lunch` },
      { title: 'Dinner', url: `${websites}/the-old-signal-house/dinner` },
    ],
    config: { canMessage: true, canBook: false },
  },
  {
    title: 'Kettle & Crane',
    kind: 'roastery',
    area: 'Woodstock',
    openHours: null,
    score: 62,
    menu: null,
    menuPDFList: [
      { title: 'Coffee', url: 'kettle-and-crane-coffee.pdf' },
      { title: 'Beans to take home', url: 'kettle-and-crane-beans.pdf' },
    ],
    config: { canMessage: false, canBook: false },
  },
  {
    title: 'Driftwood Social',
    kind: 'beachBar',
    area: 'Camps Bay',
    hours: '11-0',
    score: 90,
    publisherId: 'publisher-night-garden',
    ...takesBookings({
      type: 'ENQUIRY',
      bookingProvider: 'DESIGNMYNIGHT',
      bookingProviderUsername: '5f0000000000000000000001',
    }),
  },
  {
    title: 'Plum Tree Bakery',
    kind: 'bakery',
    area: 'Sea Point',
    hours: '- 7-15 7-15 7-15 7-16 7-15 -',
    score: 71,
    images: ['bakery plum tree 1.jpg'],
    menu: { id: 'menu-plum-tree-bakery', title: 'Menu', status: 'ACTIVE', sections: [] },
    config: { canMessage: true, canBook: false },
  },
  {
    title: 'Otter & Thistle',
    kind: 'fineDining',
    area: 'City Bowl',
    score: 95,
    publisherId: 'publisher-salt-and-ember',
    zelkAwards: [{ date: `${thisYear}`, type: 'RUNNER UP' }],
    entityFeatures: [feature('The back garden', [], 'Six tables under a fig tree. Ask at the bar.')],
    ...takesBookings(
      { type: 'ENQUIRY', bookingProvider: 'OPENTABLE', bookingProviderUsername: '100200' },
      { loyaltyEnabled: true },
    ),
  },
  {
    title: 'The Paper Lantern',
    kind: 'sushi',
    area: 'Sea Point',
    score: 87,
    summary: 'Six stools, and tonight all of them are taken.',
    zelkAwards: [{ date: `${thisYear}`, type: 'SHORT LIST' }],
    ...takesBookings({ type: 'BOOKING', bookingProvider: 'ZELK', canAutoBook: false, bookingDurationMins: 120 }),
  },
  {
    title: 'The Velvet Anchor',
    kind: 'club',
    area: 'City Bowl',
    score: 89,
    publisherId: 'publisher-night-garden',
    videoData: [video('opening-night', 'PROGRESSING')],
    pageVideos: [video('opening-night', 'PROGRESSING')],
  },
  {
    title: 'Hollow Oak',
    kind: 'craftBeer',
    area: 'Woodstock',
    score: 78,
    cardVideos: [video('harbour')],
    images: pictures(['beer', 'bistro', 'terrace', 'table'], 'hollow oak', 4),
  },
  { title: 'Quiet Hands', kind: 'gallery', area: 'Woodstock', score: 45, images: [], logo: null },
  { title: 'Unit Twelve', kind: 'gallery', area: 'Woodstock', score: 30, images: [], categories: [], menu: null },
  { title: 'The Last Ferry', kind: 'seafood', area: 'Green Point', status: 'DELETED' },
  { title: 'Under Wraps', kind: 'fineDining', area: 'Gardens', status: 'PENDING' },
];

/**
 * Sets nothing but the publisher, so it can be spread at the end of an entry without touching its
 * other facts. In the list below only Foxglove uses it. The venues in `special` and `bookable`
 * write the same id out in full, so a change of the id here must be repeated there, or the
 * publisher's venues fall apart into two groups.
 */
const night = { publisherId: 'publisher-night-garden' };
/**
 * Like `night`, this holds only the publisher and leaves the place to the entry. That matters
 * here, because its two venues lie in different cities: Casa Lumen is in Gardens, and Oak & Ember
 * names Stellenbosch as its city. A city in this object, spread last, would override the one of
 * Oak & Ember. Salt & Ember and others above repeat the id in full.
 */
const ember = { publisherId: 'publisher-salt-and-ember' };
/**
 * Shared by five bars that differ only in title, hours and score. All of them close after
 * midnight, so the closing hour is smaller than the opening hour, as in `15-4`. With the same kind
 * and area, they give a group of late places close together; a change here moves all five. `as
 * const` keeps the two values as literal types instead of widening them to `string`, so they still
 * fit where only certain names are accepted.
 */
const late = { kind: 'cocktailBar', area: 'Bree Street' } as const;
/**
 * Carries the city as well as the publisher, unlike `night` and `ember`, since all five venues
 * that use it are in London. Their entries give only an area, such as Soho or Hackney, so without
 * this spread nothing in them would name the city. Because it comes last, it would also override a
 * city written in the entry itself; a venue of this publisher elsewhere has to set its city after
 * the spread.
 */
const thames = { publisherId: 'publisher-arches', city: 'London' };

/** Ordinary venues. */
const others: VenueFacts[] = [
  { title: 'Casa Lumen', kind: 'italian', area: 'Gardens', score: 86, ...ember },
  {
    title: 'Saffron Row',
    kind: 'terrace',
    area: 'Kloof Street',
    score: 81,
    cuisines: ['Indian'],
    summary: 'Dosas at noon, thalis at night, mango on everything.',
  },
  { title: 'Tin Roof Sessions', kind: 'liveMusic', area: 'Woodstock', score: 85 },
  { title: 'The Second Verse', kind: 'karaoke', area: 'City Bowl', score: 74 },
  { title: 'The Long Terrace', kind: 'terrace', area: 'Green Point', score: 79 },
  { title: 'The Lamplighter', kind: 'theatre', area: 'Gardens', score: 83 },
  { title: 'Sunday Almost', kind: 'brunch', area: 'Sea Point', score: 82 },
  { title: 'Mr Pelican', kind: 'seafood', area: 'Sea Point', score: 68 },
  { title: 'Foxglove', kind: 'cocktailBar', area: 'Kloof Street', score: 88, ...night },
  { title: 'The Late Edition', hours: '15-4', score: 71, ...late },
  { title: 'Last Tram Home', hours: '16-5', score: 65, ...late },
  { title: 'Nightjar', hours: '18-3.5', score: 63, ...late },
  { title: 'Copper Moth', hours: '19-4', score: 61, ...late },
  { title: 'Half Past Three', hours: '20-5', score: 59, ...late },
  { title: 'Wildflour', kind: 'bakery', area: 'Gardens', score: 74 },
  { title: 'The Orchard Table', kind: 'farmRestaurant', area: 'Constantia', score: 85 },
  { title: 'Seventh Wave', kind: 'beachBar', area: 'Sea Point', score: 67 },

  { title: 'Reef & Rye', kind: 'steakhouse', city: 'Johannesburg', area: 'Rosebank', score: 84 },
  { title: 'The Elevator', kind: 'rooftop', city: 'Johannesburg', area: 'Maboneng', score: 90 },
  { title: 'Blue Note Cellar', kind: 'liveMusic', city: 'Johannesburg', area: 'Melville', score: 87 },
  { title: 'Jacaranda Social', kind: 'terrace', city: 'Johannesburg', area: 'Sandton', score: 78 },
  { title: 'Assay', kind: 'cocktailBar', city: 'Johannesburg', area: 'Maboneng', score: 81 },

  { title: 'Oak & Ember', kind: 'steakhouse', city: 'Stellenbosch', score: 83, ...ember },
  { title: 'The Cooperage', kind: 'tasting', city: 'Stellenbosch', score: 88 },
  { title: 'Mill Stream Farm', kind: 'farmRestaurant', city: 'Stellenbosch', score: 86 },
  { title: 'Vintner’s Daughter', kind: 'wineBar', city: 'Stellenbosch', score: 79 },

  { title: 'Arch Fifteen', kind: 'craftBeer', area: 'Hackney', score: 85, ...thames },
  { title: 'The Glass Pigeon', kind: 'cocktailBar', area: 'Soho', score: 92, ...thames },
  { title: 'Candlewick', kind: 'fineDining', area: 'Covent Garden', score: 90, ...thames },
  { title: 'Bell & Thread', kind: 'wineBar', area: 'Shoreditch', score: 80, ...thames },
  { title: 'Yard Four', kind: 'club', area: 'Curtain Yard', score: 78, ...thames },

  { title: 'Date Palm House', kind: 'terrace', city: 'Dubai', area: 'Marina', score: 82 },
  { title: 'Forty One', kind: 'rooftop', city: 'Dubai', area: 'Downtown', score: 88 },
  { title: 'The Lighthouse Stage', kind: 'liveMusic', city: 'Mossel Bay', score: 70 },
  { title: 'Harbour Wall', kind: 'seafood', city: 'Mossel Bay', score: 65 },
];

/**
 * Keeps the order of the lists: The Blue Room comes first at index 0, the bookable venues start at
 * index 16 with Bar Nocturne, and the ordinary ones at index 30 with Casa Lumen. A venue added to
 * `special` shifts all that follow. Nothing is filtered or deduplicated here, so the deleted Last
 * Ferry and the pending Under Wraps are passed on too, and a title used twice would yield two
 * records. `map` also hands over the index and the whole array, so a second parameter of `venue`
 * would receive the position.
 */
export const venuesByHand = [...special, ...bookable, ...others].map(venue);
