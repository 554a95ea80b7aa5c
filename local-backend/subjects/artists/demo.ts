/*
 * Builds the demo artists with a review and upcoming appearances. `artist` fills in a complete
 * record from a few words, and `clips` and `onEveryChannel` supply optional parts that are merged
 * over its defaults. The finished list is used twice: as the `Artist` records, and as the source
 * of the `ArtistEvent` records, which take their ids from it. The entries differ on purpose in
 * what they have, from every channel to a missing link or no videos.
 */
import { drawPicture } from '../../media/pictures.ts';
import { cities } from '../cities/demo-places.ts';
import { inDays } from '../shared/demo-dates.ts';
import { pictures, slugOf } from '../shared/demo-words.ts';

/**
 * ISO text, unlike the review's times below, which are numbers of milliseconds.
 */
const created = '2023-02-01T08:00:00.000Z';

/**
 * `more` is spread last, so it can replace a default as well as add fields. Solveig Brandt gets
 * another picture that way, and a `soundcloudUrl` of null removes the default link.
 */
function artist(title: string, country: string, genres: string[], description: string, more: object = {}) {
  // The id, the pictures and the links all depend on the title. Renaming Inez Marlow would change
  // `artist-inez-marlow`, and the review below would then point to no artist.
  const slug = slugOf(title);
  return {
    id: `artist-${slug}`,
    title,
    nickname: title,
    country,
    genres,
    description,
    images: pictures(['portrait'], slug, 1),
    logo: `logo ${slug}.jpg`,
    spotifyUrl: `https://music.example/${slug}`,
    soundcloudUrl: `https://sounds.example/${slug}`,
    bookingConfig: { bookingsEnabled: false, countriesAvailable: [country] },
    createdAt: created,
    updatedAt: created,
    ...more,
  };
}

/**
 * Makes one group of videos. `order` is independent of the position in the array: Marguerite's
 * groups are listed as 3, 1, 2. Without keys, as in "Soon", the group has an empty list. Keys may
 * repeat, and each repetition becomes a clip of its own. They are paths rather than URLs;
 * `getArtist` puts the backend's address in front.
 */
function clips(title: string, order: number, ...keys: string[]) {
  return {
    title,
    order,
    image: `stage ${slugOf(title)}.jpg`,
    highlights: keys.map((key) => ({ title, videoUrl: key, duration: 6, createdAt: created })),
  };
}

/**
 * Gives a web link for all eight channels, but app links for just the first three, so the order of
 * the array matters. Spread into `more`, the links replace the Spotify and SoundCloud defaults
 * from `artist`.
 */
function onEveryChannel(name: string) {
  const channels = ['spotify', 'soundcloud', 'appleMusic', 'youtube', 'deezer', 'mixcloud', 'tidal', 'amazonMusic'];
  return {
    ...Object.fromEntries(channels.map((channel) => [`${channel}Url`, `https://${slugOf(channel)}.example/${name}`])),
    ...Object.fromEntries(channels.slice(0, 3).map((channel) => [`${channel}AppUri`, `${slugOf(channel)}:${name}`])),
  };
}

/** A picture with a full URL instead of a key. The app supports both. */
const pictureFromElsewhere = `data:image/svg+xml,${encodeURIComponent(drawPicture('portrait solveig-brandt.jpg', 400)!)}`;

/**
 * The order matters: the first eight artists, up to Saltwater Choir, get an appearance in
 * `ArtistEvent`. An artist inserted among them pushes the eighth out.
 */
export const artists = [
  artist(
    'Inez Marlow',
    'South Africa',
    ['Jazz', 'Piano'],
    'Plays the late piano at The Blue Room and takes requests only from people who sing along. Two records, one dog, no set list.',
    {
      highlights: [clips('On stage', 1, 'evening', 'harbour'), clips('Backstage', 2, 'harbour')],
      appleMusicUrl: 'https://tunes.example/inez-marlow',
      youtubeUrl: 'https://clips.example/inez-marlow',
      mixcloudUrl: 'https://mixes.example/inez-marlow',
    },
  ),
  artist(
    'Marguerite and the Machines',
    'Belgium',
    ['Electronic', 'Pop'],
    'Eleven synthesisers and one accordion that keeps them in line. Each of them has a name, and each gets a solo.',
    {
      highlights: [
        clips('Tonight’s machines, all eleven of them', 3, 'harbour', 'evening', 'harbour'),
        clips('Soon', 1),
        clips('Lost tape', 2, 'lost', 'evening'),
      ],
      ...onEveryChannel('marguerite'),
    },
  ),
  artist('Solveig Brandt', 'Norway', ['Folk'], 'Sings to herself. You may listen.', {
    images: [pictureFromElsewhere],
    soundcloudUrl: null,
  }),
  artist('The Paper Boats', 'South Africa', ['Indie'], 'Four friends, three guitars and songs about the sea.'),
  artist('Velvet Tides', 'South Africa', ['Electronic', 'House'], 'Slow house for warm nights.'),
  artist('DJ Nettle', 'United Kingdom', ['Electronic', 'Disco'], 'Disco with a sting in it.'),
  artist('Tembo Quartet', 'South Africa', ['Jazz'], 'Township jazz with a cello where the bass should be.'),
  artist('Saltwater Choir', 'South Africa', ['Choir'], 'Twenty-two voices and a tide table.', { soundcloudUrl: null }),
  artist('Night Ferry', 'Ireland', ['Folk', 'Indie'], 'Folk songs for people who have missed the last one home.'),
  artist('Miss Almanac', 'Ghana', ['Soul', 'Hiplife'], 'A brass section and a voice that needs no microphone.'),
  artist('Ruby Castellan', 'Spain', ['Flamenco'], 'Guitar, heels, silence, guitar.'),
  artist('Low Sun', 'South Africa', ['Electronic', 'Ambient'], 'Made for the hour after sunset.', {
    soundcloudUrl: null,
    soundcloudAppUri: 'https://sounds.example/low-sun',
  }),
  artist('Oslo Harrow', 'Norway', ['Comedy'], 'Dry as toast and just as warm.'),
  artist(
    'Bibi Moreau',
    'France',
    ['Comedy', 'Chanson'],
    'Half the show is songs. The other half is apologies for them.',
  ),
];

/**
 * The keys are model names, under which `seed` stores each list. The review is about an artist, so
 * its venue and publisher ids hold "na".
 */
export const records = {
  Artist: artists,
  Review: [
    {
      id: 'thandi-mokoena-a-artist-inez-marlow',
      userId: 'thandi-mokoena',
      entityId: 'na',
      publisherId: 'na',
      artistId: 'artist-inez-marlow',
      review: 'She played the song of our first dance without being asked. How did she know?',
      score: 5,
      status: 'ACTIVE',
      createdAt: inDays(-20).getTime(),
      updatedAt: inDays(-20).getTime(),
    },
  ],
  ArtistEvent: artists.slice(0, 8).map(({ id }, index) => {
    // Alternates between the first two cities. Index 0 plays in the first city in 2 days, index 1
    // in the second in 3 days, and index 7 in the second in 9 days, each at hour 20 of that city.
    const city = cities[index % 2];
    return {
      id: `position-${id}`,
      artistId: id,
      city: city.title,
      location: city.location,
      eventDate: inDays(2 + index, 20, city.title).getTime(),
    };
  }),
};
