import { isProviderAnswer } from 'app/auth/sign-in/provider-answer';
import { environment } from 'environments/environment';

/** The parts of a URL that opens the app. */
export interface IncomingLink {
  /** The screen's name, such as "event", or the path of a page, such as "event/jazz/DEFAULT". */
  key: string;
  /** The id of the record that the screen shows. */
  id: string;
  /** The other parameters of the link. */
  params: Record<string, string>;
}

const appScheme = 'com.app.zelk:';
const { appWindowUrls, firebase, redirectUrls, webApp } = environment;

const website = siteOf(`https://${environment.website}`);
const dynamicLinks = siteOf(firebase.dynamicLink);
const shareLinks = siteOf(firebase.shareDynamicLink);
const browserApp = siteOf(`https://${webApp}`);
const ownSites = [website, dynamicLinks, shareLinks, browserApp, siteOf(appWindowUrls.ios)];

/** Parses the URL of a link that opens the app. */
export function readLink(address: string): IncomingLink {
  const [place] = address.split('?', 1);
  // The app adds `;stackPage=2` to the URL of a page that may be open already. Ignore this in a copied URL.
  const path = place.replace(/^https?:\/\/[^/]*/i, '').replace(/;stackPage=\d+$/, '');
  // A "#" in the query is part of an id.
  const params = Object.fromEntries(new URLSearchParams(address.slice(place.length)));
  // The web app has the same pages as the phone app, under the same paths.
  const isPath = siteOf(address) === browserApp && path.lastIndexOf('/') > 0;
  if (isPath) return { key: path.slice(1), id: '', params };
  const { id = '', ...others } = params;
  return { key: path.slice(path.lastIndexOf('/') + 1), id, params: others };
}

/** Returns the URL that a dynamic link contains in its parameter `link`. Returns any other URL unchanged. */
export function addressBehind(address: string): string {
  const { key, params } = readLink(address);
  const isLongLink = !key && [dynamicLinks, shareLinks].includes(siteOf(address));
  return (isLongLink && params['link']) || address;
}

export function isOwnAddress(address: string): boolean {
  const site = siteOf(address);
  return address.startsWith(appScheme) || (!!site && ownSites.includes(site));
}

/**
 * Whether to open a link in the browser if the app has no screen for it. Not for a website's home page or the web app,
 * which show nothing that the app lacks.
 */
export function isWebPage(address: string): boolean {
  return siteOf(address) !== browserApp && /^https:\/\/[^/?#]+\/[^?#]/i.test(address);
}

export const leadsToSigningIn = ({ key }: IncomingLink) => ['welcome', 'create-user'].includes(key);

/**
 * Whether a guest has to sign in before the link opens. This is the case for dynamic links, and for links to the
 * website that weren't scanned from a QR code, unless they lead to the sign-in pages.
 */
export function needsUser(address: string, scanned = false): boolean {
  const site = siteOf(address);
  const isForUsers = site === dynamicLinks || (site === website && !scanned);
  return isForUsers && !leadsToSigningIn(readLink(addressBehind(address)));
}

/** The query parameters of the URL with which the sign-in page returns to the app; undefined for any other URL. */
export function signInAnswer(address: string): URLSearchParams | undefined {
  const isReturn = [appScheme, redirectUrls.ios].some((start) => address.startsWith(start));
  // Facebook adds "#_=_" at the end of the URL: cut it off.
  const answer = new URLSearchParams(readLink(address.split('#', 1)[0]).params);
  return isReturn && isProviderAnswer(answer) ? answer : undefined;
}

/** The scheme and the host: "https://zelk-trovane.example". */
function siteOf(address: string): string | undefined {
  return /^[\w.+-]+:\/\/[^/?#]+/.exec(address)?.[0].toLowerCase();
}
