/*
 * Checks which rows channelsOf gives for an artist, with which links and in which order.
 */
import type { Artist } from 'app/api/models/artist';
import { channelsOf } from './channels';

/**
 * Turns each row into one string and leaves out missing links, so that a Spotify row with both
 * links reads "Spotify app web".
 */
const rows = (artist: Artist) =>
  channelsOf(artist).map(({ name, appUrl, url }) => [name, appUrl, url].filter(Boolean).join(' '));

// Each case has a name, an artist and the expected rows. The last one lists its links in a
// different order from the rows, which shows that the order comes from channelsOf and not from the
// artist's fields.
it.each<[string, Artist, string[]]>([
  ['no rows without links', {}, []],
  ['a link to the website', { spotifyUrl: 'web' }, ['Spotify web']],
  ['a link to the app', { spotifyAppUri: 'app' }, ['Spotify app']],
  ['one row for the links to the app and website', { spotifyAppUri: 'app', spotifyUrl: 'web' }, ['Spotify app web']],
  ['SoundCloud', { soundcloudAppUri: 'app', soundcloudUrl: 'web' }, ['SoundCloud app web']],
  ['Apple Music', { appleMusicAppUri: 'app', appleMusicUrl: 'web' }, ['Apple Music app web']],
  ['no row for an empty link', { youtubeUrl: '', deezerUrl: null, tidalUrl: 'web' }, ['Tidal web']],
  [
    'the other services in a fixed order',
    { tidalUrl: '5', mixcloudUrl: '4', youtubeUrl: '3', amazonMusicUrl: '2', deezerUrl: '1' },
    ['Deezer 1', 'Amazon Music 2', 'YouTube 3', 'Mixcloud 4', 'Tidal 5'],
  ],
])('shows %s', (_, artist, channels) => {
  expect(rows(artist)).toEqual(channels);
});
