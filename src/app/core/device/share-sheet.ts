import { Share, type ShareOptions } from '@capacitor/share';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

const sheet = phonePlugin('Share', Share);

/** Whether the device has a share sheet. Many desktop browsers have none. */
export const hasShareSheet = isNative || 'share' in navigator;

/** Rejects if the user closes the share sheet without sharing. */
export async function openShareSheet(options: ShareOptions): Promise<void> {
  await sheet.share(options);
}
