import { AppLauncher } from '@capacitor/app-launcher';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

const launcher = phonePlugin('AppLauncher', AppLauncher);

/** Opens other apps on the phone through links that they handle, such as "tel:" links. */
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
 * Escapes spaces, brackets and non-English letters in an address. Browsers escape them automatically, but iPhones
 * refuse an unescaped address.
 */
export function strictAddress(address: string): string {
  // Characters that are escaped already, such as "%20", stay as they are.
  return encodeURI(address.trim()).replace(/%25(?=[\da-f]{2})/gi, '%');
}

/**
 * Splits an Android "intent:" address into the package name of the app to open, and the address to open in that app.
 * Android needs the name to check whether the app is installed. Returns null for any other address.
 */
function readIntent(intent: string): { app: string; address: string } | null {
  const [, path, settings] = /^intent:(.*)#Intent;(.*);end$/.exec(intent) ?? [];
  if (!settings) return null;
  const named = new URLSearchParams(settings.replaceAll(';', '&'));
  return { app: named.get('package')!, address: `${named.get('scheme')}:${path}` };
}
