import { AppLauncher } from '@capacitor/app-launcher';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

const launcher = phonePlugin('AppLauncher', AppLauncher);

/** The other apps on the phone, asked for by an address that one of them opens. */
export const otherApps = {
  async canOpen(address: string): Promise<boolean> {
    if (!isNative) return /^(https?|tel|mailto):/i.test(address);
    return (await launcher.canOpenUrl({ url: readIntent(address)?.app ?? strictAddress(address) })).value;
  },

  /** Tells whether the phone reports the opening as done. */
  async open(address: string): Promise<boolean> {
    if (!isNative) return window.open(address, '_self') !== null;
    return (await launcher.openUrl({ url: readIntent(address)?.address ?? strictAddress(address) })).completed;
  },
};

/** iPhones refuse an address with a space, a bracket or a foreign letter, which browsers put right by themselves. */
export function strictAddress(address: string): string {
  // What was escaped before stays as it was.
  return encodeURI(address.trim()).replace(/%25(?=[\da-f]{2})/gi, '%');
}

/** Android's "intent:" addresses name an app and what to open in it; the launcher takes one or the other. */
function readIntent(intent: string): { app: string; address: string } | null {
  const [, path, settings] = /^intent:(.*)#Intent;(.*);end$/.exec(intent) ?? [];
  if (!settings) return null;
  const named = new URLSearchParams(settings.replaceAll(';', '&'));
  return { app: named.get('package')!, address: `${named.get('scheme')}:${path}` };
}
