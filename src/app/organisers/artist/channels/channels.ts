/*
 * Turns the separate link fields of an artist into a list of rows with a name, an icon, a colour
 * and the links. The full list is built first, in the order in which it is shown, and then the
 * services without a link are dropped.
 */
import { mdiApple, mdiSoundcloud, mdiSpotify, mdiYoutube } from '@mdi/js';
import type { Artist } from 'app/api/models/artist';
import type { MusicLink } from 'app/events/line-up/music/music-links.service';
import { drawnIcon } from 'app/shared/drawn-icon';
import { deezerLogo, mixcloudLogo, tidalLogo } from './channel-logos';

/**
 * The links come from MusicLink: appUrl for the service's app and url for its website. Either may
 * be missing.
 */
export interface Channel extends MusicLink {
  name: string;
  /** The name of an icon, or a data URL with its drawing. */
  icon: string;
  /**
   * Any CSS colour, also a variable, since it ends up in a custom property of the icon.
   */
  colour: string;
}

/**
 * Ionic's text colour follows the theme, so these logos contrast with the background as the text
 * does.
 */
const blackOrWhite = 'var(--ion-text-color)';

/** The music and video services that the artist is on, such as Spotify or YouTube. */
export function channelsOf(artist: Artist): Channel[] {
  const channels: Channel[] = [
    {
      name: 'Spotify',
      icon: drawnIcon(mdiSpotify),
      colour: '#1db954',
      appUrl: artist.spotifyAppUri,
      url: artist.spotifyUrl,
    },
    {
      name: 'SoundCloud',
      icon: drawnIcon(mdiSoundcloud),
      colour: '#f70',
      appUrl: artist.soundcloudAppUri,
      url: artist.soundcloudUrl,
    },
    {
      name: 'Apple Music',
      icon: drawnIcon(mdiApple),
      colour: blackOrWhite,
      appUrl: artist.appleMusicAppUri,
      url: artist.appleMusicUrl,
    },
    { name: 'Deezer', icon: drawnIcon(deezerLogo), colour: 'red', url: artist.deezerUrl },
    { name: 'Amazon Music', icon: 'logo-amazon', colour: '#f90', url: artist.amazonMusicUrl },
    { name: 'YouTube', icon: drawnIcon(mdiYoutube), colour: '#c4302b', url: artist.youtubeUrl },
    { name: 'Mixcloud', icon: drawnIcon(mixcloudLogo), colour: '#2b3f79', url: artist.mixcloudUrl },
    { name: 'Tidal', icon: drawnIcon(tidalLogo), colour: blackOrWhite, url: artist.tidalUrl },
  ];
  // One link is enough to keep a row. Undefined, null and empty links all count as missing: with
  // an empty youtubeUrl and a tidalUrl of "web", only Tidal stays.
  return channels.filter(({ appUrl, url }) => appUrl || url);
}
