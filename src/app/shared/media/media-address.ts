import { validURL } from 'app/core/utils/helpers/text';
import { environment } from 'environments/environment';

/** The address of a stored picture, in one of its stored sizes; a full address passes unchanged. */
export function pictureAddress(key: string | null | undefined, folder: string, size?: string | number): string | null {
  if (!key) return null;
  if (validURL(key)) return key;
  return [environment.aws.s3Url + folder, ...(size ? [size] : []), key].join('/');
}
