import { Browser, type OpenOptions } from '@capacitor/browser';
import { strictAddress } from './other-apps';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

const browser = phonePlugin('Browser', Browser);

export const inAppBrowser = {
  /** Shows a web page over the app; in a browser, in a window of its own. */
  async open(url: string, presentationStyle: OpenOptions['presentationStyle']): Promise<void> {
    // A browser would run such an address inside the app, with all that the app may do.
    const { protocol, href } = new URL(url, document.baseURI);
    if (protocol === 'javascript:') throw new Error(`Not a web page: ${url}`);
    if (isNative) await browser.open({ url: strictAddress(href), presentationStyle });
    // The page gets no hold of the app's own window, in whose place it could put a false sign-in.
    else window.open(url, '_blank', 'noopener');
  },

  /** Fails when no page is open. */
  close: () => browser.close(),
};
