import { AppLauncher } from '@capacitor/app-launcher';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

const launcher = phonePlugin('AppLauncher', AppLauncher);

/** Opens other apps on the phone by the addresses that they handle. */
export const otherApps = {
  async canOpen(address: string): Promise<boolean> {
    if (!isNative) return /^(https?|tel|mailto):/i.test(address);
    return (await launcher.canOpenUrl({ url: readIntent(address)?.app ?? strictAddress(address) })).value;
  },

  /** Opens an address in another app, and returns whether that worked. */
  async open(address: string): Promise<boolean> {
    if (!isNative) return window.open(address, '_self') !== null;
    return (await launcher.openUrl({ url: readIntent(address)?.address ?? strictAddress(address) })).completed;
  },
};

/**
 * Escapes spaces, brackets and foreign letters in an address. Browsers do so automatically, but iPhones refuse the
 * address.
 */
export function strictAddress(address: string): string {
  // Characters that are escaped already, such as "%20", stay as they are.
  return encodeURI(address.trim()).replace(/%25(?=[\da-f]{2})/gi, '%');
}

/**
 * Reads an "intent:" address of Android, which names an app and an address to open in it. The launcher takes only one
 * of the two. Returns null for any other address.
 */
function readIntent(intent: string): { app: string; address: string } | null {
  const [, path, settings] = /^intent:(.*)#Intent;(.*);end$/.exec(intent) ?? [];
  if (!settings) return null;
  const named = new URLSearchParams(settings.replaceAll(';', '&'));
  return { app: named.get('package')!, address: `${named.get('scheme')}:${path}` };
}
