import { isProviderAnswer } from 'app/auth/sign-in/provider-answer';
import { environment } from 'environments/environment';

/** An address from outside, taken apart. */
export interface IncomingLink {
  /** Names the screen, or is the path of a page. */
  key: string;
  /** The record that the screen is about. */
  id: string;
  /** What else the screen is told. */
  params: Record<string, string>;
}

const appScheme = 'com.app.zelk:';
const { appWindowUrls, firebase, redirectUrls, webApp } = environment;

const website = siteOf(`https://${environment.website}`);
const dynamicLinks = siteOf(firebase.dynamicLink);
const shareLinks = siteOf(firebase.shareDynamicLink);
const browserApp = siteOf(`https://${webApp}`);
const ownSites = [website, dynamicLinks, shareLinks, browserApp, siteOf(appWindowUrls.ios)];

/** The key is the last part of the path. Ids may hold a "#", so whatever follows the first "?" is the query. */
export function readLink(address: string): IncomingLink {
  const [place] = address.split('?', 1);
  // An address that was copied from the browser may say how many pages lay beneath.
  const path = place.replace(/^https?:\/\/[^/]*/i, '').replace(/;stackPage=\d+$/, '');
  const params = Object.fromEntries(new URLSearchParams(address.slice(place.length)));
  // The app for browsers has the same pages as this one, under the same paths.
  const isPath = siteOf(address) === browserApp && path.lastIndexOf('/') > 0;
  if (isPath) return { key: path.slice(1), id: '', params };
  const { id = '', ...others } = params;
  return { key: path.slice(path.lastIndexOf('/') + 1), id, params: others };
}

/** A long link names another address, for which it stands. */
export function addressBehind(address: string): string {
  const { key, params } = readLink(address);
  const isLongLink = !key && [dynamicLinks, shareLinks].includes(siteOf(address));
  return (isLongLink && params['link']) || address;
}

export function isOwnAddress(address: string): boolean {
  const site = siteOf(address);
  return address.startsWith(appScheme) || (!!site && ownSites.includes(site));
}

/** Whether a browser shows there what the app doesn't have. The start page of a site says no more than the app does. */
export function isWebPage(address: string): boolean {
  return siteOf(address) !== browserApp && /^https:\/\/[^/?#]+\/[^?#]/i.test(address);
}

export const leadsToSigningIn = ({ key }: IncomingLink) => ['welcome', 'create-user'].includes(key);

/** Guests follow scanned codes, links of the app's own scheme, and those that lead to signing in. */
export function needsUser(address: string, scanned = false): boolean {
  const site = siteOf(address);
  const isForUsers = site === dynamicLinks || (site === website && !scanned);
  return isForUsers && !leadsToSigningIn(readLink(addressBehind(address)));
}

/** What the hosted sign-in page hands its user back with. Facebook's way back ends in "#_=_", which is no part of it. */
export function signInAnswer(address: string): URLSearchParams | undefined {
  const isReturn = [appScheme, redirectUrls.ios].some((start) => address.startsWith(start));
  const answer = new URLSearchParams(readLink(address.split('#', 1)[0]).params);
  return isReturn && isProviderAnswer(answer) ? answer : undefined;
}

/** Scheme and host, up to where the host ends. */
function siteOf(address: string): string | undefined {
  return /^[\w.+-]+:\/\/[^/?#]+/.exec(address)?.[0].toLowerCase();
}
