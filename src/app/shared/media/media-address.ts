import { isDarkMode } from 'app/core/device/color-scheme';
import { validURL } from 'app/core/utils/helpers/text';
import { environment } from 'environments/environment';

/** What users upload. Their records could name any other server, which would learn who looks. */
const foldersOfUsers = ['profile-pictures', 'zelk-lists'];
/** Where the sign-in providers keep the pictures of their users. */
const providerPicture =
  /^https:\/\/(lh\d\.googleusercontent\.com|graph\.facebook\.com|([\w-]+\.)+(fbcdn\.net|fbsbx\.com))\//;

/** The address of a stored picture, in one of its stored sizes; a full address passes unchanged if it may be asked. */
export function pictureAddress(key: string | null | undefined, folder: string, size?: string | number): string | null {
  if (!key) return null;
  if (validURL(key)) {
    const isTrusted = key.startsWith(environment.aws.s3Url) || providerPicture.test(key);
    return isTrusted || !foldersOfUsers.includes(folder) ? key : null;
  }
  return [environment.aws.s3Url + folder, ...(size ? [size] : []), key].join('/');
}

/** The address of a stored video, without the extension of its two forms. */
export const videoAddress = (key: string) => `${environment.aws.videoBucket}/${key}`;

/** The forms of a stored video; the web view plays the first that it can. */
export const videoSources = (address: string) => [
  { address: `${address}.webm`, type: 'video/webm' },
  { address: `${address}.mp4`, type: 'video/mp4' },
];

/** What shows where there is no picture. */
export const placeholderPicture = () => `assets/image/placeholder${isDarkMode() ? '-dark' : ''}.jpg`;
