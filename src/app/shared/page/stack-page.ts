import type { Router } from '@angular/router';

/**
 * Returns a parameter that makes a page's URL unique: `['place', id, stackPage(router)]`. With it, a page that is
 * already open can be opened a second time, and the back button leads through both.
 */
export function stackPage({ url }: Router): { stackPage: number } {
  return { stackPage: Number(/;stackPage=(\d+)/.exec(url)?.[1] ?? 0) + 1 };
}
