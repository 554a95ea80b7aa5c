import { Browser, type OpenOptions } from '@capacitor/browser';
import { phonePlugin } from './played-phone';

const browser = phonePlugin('Browser', Browser);

export const inAppBrowser = {
  /** Shows a web page over the app; in a browser, in a window of its own. */
  async open(url: string, presentationStyle: OpenOptions['presentationStyle']): Promise<void> {
    // A browser would run such an address inside the app, with all that the app may do.
    if (new URL(url, document.baseURI).protocol === 'javascript:') throw new Error(`Not a web page: ${url}`);
    await browser.open({ url, presentationStyle });
  },

  /** Fails when no page is open. */
  close: () => browser.close(),
};
