import { isProviderAnswer } from 'app/auth/sign-in/provider-answer';
import { environment } from 'environments/environment';

/** The parsed address of a link that opens the app. */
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

/** Parses the address of a link. The key is the last part of the path. A "#" in the query is part of an id. */
export function readLink(address: string): IncomingLink {
  const [place] = address.split('?', 1);
  // An address copied from the browser may end in `;stackPage=2`, its depth in the navigation stack.
  const path = place.replace(/^https?:\/\/[^/]*/i, '').replace(/;stackPage=\d+$/, '');
  const params = Object.fromEntries(new URLSearchParams(address.slice(place.length)));
  // The web app has the same pages as the phone app, under the same paths.
  const isPath = siteOf(address) === browserApp && path.lastIndexOf('/') > 0;
  if (isPath) return { key: path.slice(1), id: '', params };
  const { id = '', ...others } = params;
  return { key: path.slice(path.lastIndexOf('/') + 1), id, params: others };
}

/** Returns the target of a long dynamic link, which is in its parameter `link`. Returns any other address unchanged. */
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
 * Whether a link opens as a web page if the app has no screen for it. False for the start page of a website, which has
 * nothing that the app lacks.
 */
export function isWebPage(address: string): boolean {
  return siteOf(address) !== browserApp && /^https:\/\/[^/?#]+\/[^?#]/i.test(address);
}

export const leadsToSigningIn = ({ key }: IncomingLink) => ['welcome', 'create-user'].includes(key);

/**
 * Whether a guest has to sign in before the link opens. This is the case for dynamic links, and for links to the
 * website that weren't scanned from a QR code.
 */
export function needsUser(address: string, scanned = false): boolean {
  const site = siteOf(address);
  const isForUsers = site === dynamicLinks || (site === website && !scanned);
  return isForUsers && !leadsToSigningIn(readLink(addressBehind(address)));
}

/**
 * The parameters with which the hosted sign-in page returns to the app; undefined for other addresses. Facebook adds
 * "#_=_" at the end, which is cut off.
 */
export function signInAnswer(address: string): URLSearchParams | undefined {
  const isReturn = [appScheme, redirectUrls.ios].some((start) => address.startsWith(start));
  const answer = new URLSearchParams(readLink(address.split('#', 1)[0]).params);
  return isReturn && isProviderAnswer(answer) ? answer : undefined;
}

/** The scheme and the host: "https://zelk-trovane.example". */
function siteOf(address: string): string | undefined {
  return /^[\w.+-]+:\/\/[^/?#]+/.exec(address)?.[0].toLowerCase();
}
