import type { Router } from '@angular/router';

/**
 * Returns the last part of an address, for a page that may already be open: `['place', id, stackPage(router)]`. The
 * number in it makes the address unique. So the page is opened again instead of reused, and the back button leads
 * through all pages.
 */
export function stackPage({ url }: Router): { stackPage: number } {
  return { stackPage: Number(/;stackPage=(\d+)/.exec(url)?.[1] ?? 0) + 1 };
}
