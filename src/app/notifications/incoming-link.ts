import type { Params } from '@angular/router';
import { environment } from 'environments/environment';

/** A screen of the app, as an address from outside names it. */
interface Target {
  path: string[];
  queryParams: Params;
}

const { dynamicLink, shareDynamicLink } = environment.firebase;
const website = `https://${environment.website}`;
const ownAddresses = [website, dynamicLink, shareDynamicLink, 'com.app.zelk', environment.appWindowUrls.ios];

const eventPaths: Record<string, (id: string) => string[]> = {
  event: (id) => ['event', id, 'DEFAULT'],
  e: (id) => ['event', 'u', id, 'DEFAULT'],
  'repeat-event': (id) => ['event', id, 'REPEAT'],
};

const listPaths: Record<string, (id: string) => string[]> = {
  'user-saved-places': (id) => ['user-saved-places', id],
  'zelk-list': (id) => ['zododu', 'list', id],
  zododu: (id) => ['zododu', 'u', id],
};

export function isOwnAddress(address: string): boolean {
  return ownAddresses.some((own) => address.includes(own));
}

/** Guests only follow links that lead to signing in. */
export function needsUser(address: string): boolean {
  return [website, dynamicLink].some((own) => address.includes(own)) && !/welcome|create-user/.test(address);
}

/** The last part of an address names the screen, its query the record and what else the screen is told. */
export function targetOf(address: string): Target {
  const [key, query] = address.slice(address.lastIndexOf('/') + 1).split('?');
  const { id, ...queryParams } = Object.fromEntries(new URLSearchParams(query));
  if (!id) return { path: [key], queryParams };
  if (listPaths[key]) return { path: listPaths[key](id), queryParams: { ...queryParams, id } };
  return { path: eventPaths[key]?.(id) ?? [key, id], queryParams };
}
