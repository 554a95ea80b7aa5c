import { Browser, type OpenOptions } from '@capacitor/browser';
import { strictAddress } from './other-apps';
import { isAndroid, isNative } from './platform';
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

  /**
   * Makes room for a link that has opened the app; fails when no page is open. Android does so by itself, and if told
   * again it may open the page once more, or lay an invisible one over the app.
   */
  async close(): Promise<void> {
    if (!isAndroid) await browser.close();
  },
};
