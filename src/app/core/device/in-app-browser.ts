import { Browser, type OpenOptions } from '@capacitor/browser';
import { readDeviceInfo } from './device-info';
import { strictAddress } from './other-apps';
import { isAndroid, isIos, isNative } from './platform';
import { phonePlugin } from './played-phone';

// `package.json` fixes the plugin at 8.0.4: from 8.0.5 on, after an Android user has minimised a web page, an invisible
// page stays on top of the app and takes all taps. Those versions also need the result of their activity, which it can't
// get because of `noHistory` in Android's manifest.
const browser = phonePlugin('Browser', Browser);

export const inAppBrowser = {
  /** Opens a web page on top of the app; in a browser, in a new window. Returns false if the browser blocks it. */
  async open(url: string, style: OpenOptions['presentationStyle']): Promise<boolean> {
    // A browser would run a "javascript:" address inside the app, with all of the app's rights.
    const { protocol, href } = new URL(url, document.baseURI);
    if (protocol === 'javascript:') throw new Error(`Not a web page: ${url}`);
    if (!isNative) {
      const page = window.open(href, '_blank');
      // Without an opener, the page can't replace the app in its window, for example by a fake sign-in page. The option
      // "noopener" does the same, but hides whether the window was blocked.
      if (page) page.opener = null;
      return !!page;
    }
    const presentationStyle = (await hasBlankPopovers()) ? 'fullscreen' : style;
    await browser.open({ url: strictAddress(href), presentationStyle });
    return true;
  },

  /** Closes the web page that `open` has shown, or rejects if no page is open. On Android, never does anything. */
  async close(): Promise<void> {
    // On Android, the page closes automatically when a link opens the app. Closing it again could reopen it, or leave
    // an invisible page on top of the app.
    if (!isAndroid) await browser.close();
  },
};

/** Whether web pages stay blank in a "popover", as on iPads since iPadOS 27. */
async function hasBlankPopovers(): Promise<boolean> {
  if (!isIos) return false;
  const { model, iOSVersion = 0 } = await readDeviceInfo();
  return model.startsWith('iPad') && iOSVersion >= 270_000;
}
