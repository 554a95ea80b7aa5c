import type { Router } from '@angular/router';

/**
 * The end of an address: `['place', id, stackPage(router)]`. It counts the pages that lead from one to the next, so that
 * who comes to one again opens a page of its own, and the way back leads through them all.
 */
export function stackPage({ url }: Router): { stackPage: number } {
  return { stackPage: Number(/;stackPage=(\d+)/.exec(url)?.[1] ?? 0) + 1 };
}
