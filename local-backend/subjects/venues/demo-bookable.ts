import { takesBookings, type VenueFacts } from './demo-venue.ts';

/** The settings of a venue that takes bookings in this app, not through another provider. */
const onRequest = (more: object = {}) => takesBookings({ type: 'ENQUIRY', bookingProvider: 'ZELK', ...more });

/**
 * The settings of a venue that takes bookings through another provider. `bookingProviderUsername` is the venue's name
 * at that provider.
 */
const through = (bookingProvider: string, bookingProviderUsername?: string) =>
  takesBookings({ type: 'ENQUIRY', bookingProvider, bookingProviderUsername });

/**
 * Venues with different ways of booking. A venue with a `bookingAnswer` automatically answers each request after a
 * while, see `createBookings`.
 */
export const bookable: VenueFacts[] = [
  {
    title: 'Bar Nocturne',
    kind: 'wineBar',
    area: 'Bree Street',
    hours: '18-2',
    score: 82,
    summary: 'The night is a wine list, and nobody reads it backwards.',
    minBookingLimit: 2,
    maxBookingLimit: 6,
    ...takesBookings({
      type: 'BOOKING',
      bookingProvider: 'ZELK',
      bookingTypes: [
        { title: 'Drinks', desc: 'A table in the bar' },
        { title: 'Tasting', desc: 'Five glasses with the cellar team' },
      ],
    }),
  },
  {
    title: 'Early Bird Roasters',
    kind: 'roastery',
    area: 'City Bowl',
    hours: 'allday',
    score: 72,
    summary: 'The early bird and the night owl share one counter.',
    ...onRequest(),
  },
  {
    title: 'Fernhill Lawn',
    kind: 'picnic',
    area: 'Constantia',
    openHours: null,
    score: 77,
    summary: 'Open for as long as somebody feels like sitting in the grass.',
    ...onRequest(),
  },
  {
    title: 'Copper Fern',
    kind: 'ginBar',
    area: 'Green Point',
    score: 64,
    summary: 'They say yes before you have finished asking.',
    ...onRequest({ canAutoBook: true, bookingDurationMins: 75 }),
  },
  {
    title: 'Tall Story',
    kind: 'craftBeer',
    area: 'Bree Street',
    score: 70,
    summary: 'There is always a table. Finding it takes a moment.',
    ...onRequest(),
    bookingAnswer: { status: 'ACTIVE' },
  },
  {
    title: 'The Understudy',
    kind: 'cocktailBar',
    area: 'Gardens',
    score: 75,
    summary: 'Behind the theatre, and on stage whenever somebody has a cold.',
    ...onRequest(),
    bookingAnswer: {
      status: 'INACTIVE',
      venueNotes: 'Somebody has a cold, so we are on stage that evening. Would the day after do?',
    },
  },

  {
    title: 'Pearl Diver',
    kind: 'seafood',
    area: 'Camps Bay',
    score: 91,
    publisherId: 'publisher-salt-and-ember',
    ...through('RESDIARY', 'PearlDiver'),
  },
  { title: 'Ash & Olive', kind: 'italian', area: 'Bree Street', score: 76, ...through('RESDIARY', 'AshAndOlive/4711') },
  {
    title: 'Skyline Nine',
    kind: 'rooftop',
    area: 'City Bowl',
    score: 93,
    publisherId: 'publisher-night-garden',
    ...through('SEVENROOMS', 'skylinenine'),
  },
  { title: 'Juniper Post', kind: 'ginBar', area: 'Kloof Street', score: 80, ...through('RESY', '20731') },
  {
    title: 'Hare & Vine',
    kind: 'tasting',
    area: 'Constantia',
    score: 84,
    publisherId: 'publisher-salt-and-ember',
    ...through('TOCK', 'hareandvine'),
  },
  { title: 'Moss & Marrow', kind: 'steakhouse', area: 'Woodstock', score: 73, ...through('DINEPLAN', 'moss-marrow') },
  {
    title: 'Little Harbour',
    kind: 'sushi',
    area: 'Camps Bay',
    score: 69,
    ...through('TABLEAGENT', 'http://localhost:8101/booking-providers/tableAgent/little-harbour'),
  },
  {
    title: 'Nine Lemons',
    kind: 'vegan',
    area: 'City Bowl',
    score: 66,
    websiteUrl: 'http://localhost:8101/websites/nine-lemons/today',
    ...through('WEB_URL'),
  },
];
