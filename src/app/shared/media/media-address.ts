import { isDarkMode } from 'app/core/device/color-scheme';
import { validURL } from 'app/core/utils/helpers/text';
import { environment } from 'environments/environment';

/**
 * Folders for pictures that users upload. Instead of a file in these folders, a user's record may name a full web
 * address. It is used only if its server is trusted, since the server learns who views the picture.
 */
const foldersOfUsers = ['profile-pictures', 'zelk-lists'];
/** Matches the addresses at which sign-in providers store profile pictures. */
const providerPicture =
  /^https:\/\/(lh\d\.googleusercontent\.com|graph\.facebook\.com|([\w-]+\.)+(fbcdn\.net|fbsbx\.com))\//;

/**
 * Returns the URL of a stored picture. `key` is its file name; if it is already a URL, it is returned unchanged. Null
 * without a `key`, or if the URL of a user's picture points to an untrusted server.
 */
export function pictureAddress(key: string | null | undefined, folder: string, size?: string | number): string | null {
  if (!key) return null;
  if (validURL(key)) {
    const isTrusted = key.startsWith(environment.aws.s3Url) || providerPicture.test(key);
    return isTrusted || !foldersOfUsers.includes(folder) ? key : null;
  }
  return [environment.aws.s3Url + folder, ...(size ? [size] : []), key].join('/');
}

/** Returns the address of a stored video without its extension, which `videoSources` adds. */
export const videoAddress = (key: string) => `${environment.aws.videoBucket}/${key}`;

/** Returns both formats of a stored video. The web view plays the first one that it supports. */
export const videoSources = (address: string) => [
  { address: `${address}.webm`, type: 'video/webm' },
  { address: `${address}.mp4`, type: 'video/mp4' },
];

/** Returns the picture to show for a record without one. */
export const placeholderPicture = () => `assets/image/placeholder${isDarkMode() ? '-dark' : ''}.jpg`;
