import type { Artist } from 'app/api/models/artist';
import { channelsOf } from './channels';

const rows = (artist: Artist) =>
  channelsOf(artist).map(({ name, appUrl, url }) => [name, appUrl, url].filter(Boolean).join(' '));

it.each<[Artist, string[]]>([
  [{}, []],
  [{ spotifyUrl: 'web' }, ['Spotify web']],
  [{ spotifyAppUri: 'app' }, ['Spotify app']],
  [{ spotifyAppUri: 'app', spotifyUrl: 'web' }, ['Spotify app web']],
  [{ soundcloudAppUri: 'app', soundcloudUrl: 'web' }, ['SoundCloud app web']],
  [{ appleMusicAppUri: 'app', appleMusicUrl: 'web' }, ['Apple Music app web']],
  [{ youtubeUrl: '', deezerUrl: null, tidalUrl: 'web' }, ['Tidal web']],
  [
    { tidalUrl: '5', mixcloudUrl: '4', youtubeUrl: '3', amazonMusicUrl: '2', deezerUrl: '1' },
    ['Deezer 1', 'Amazon Music 2', 'YouTube 3', 'Mixcloud 4', 'Tidal 5'],
  ],
])('shows for %j the rows %j', (artist, channels) => {
  expect(rows(artist)).toEqual(channels);
});
