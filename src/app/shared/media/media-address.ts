import { isDarkMode } from 'app/core/device/color-scheme';
import { validURL } from 'app/core/utils/helpers/text';
import { environment } from 'environments/environment';

/** The address of a stored picture, in one of its stored sizes; a full address passes unchanged. */
export function pictureAddress(key: string | null | undefined, folder: string, size?: string | number): string | null {
  if (!key) return null;
  if (validURL(key)) return key;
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
