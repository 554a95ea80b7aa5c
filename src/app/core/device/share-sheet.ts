import { Share, type ShareOptions } from '@capacitor/share';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

const sheet = phonePlugin('Share', Share);

/** Desktop browsers often have none. */
export const hasShareSheet = isNative || 'share' in navigator;

/** Fails when the user sends the thing nowhere. */
export async function openShareSheet(options: ShareOptions): Promise<void> {
  await sheet.share(options);
}
