import { inject } from '@angular/core';
import { ActivatedRoute, type ParamMap, Router } from '@angular/router';
import type { Location } from 'app/api/models/location';

/** Reads the named parameters of an address. An empty parameter counts as missing. */
export function readParams<Name extends string>(query: ParamMap, names: readonly Name[]) {
  return Object.fromEntries(names.map((name) => [name, query.get(name) || undefined])) as Partial<Record<Name, string>>;
}

interface PointParams {
  lat?: string;
  lon?: string;
}

/**
 * Returns the coordinates in the tab's URL. The tab searches around them, for example halfway between several friends.
 * Null if the URL has none.
 */
export function pointOf({ lat, lon }: PointParams): Location | null {
  const point = { lat: Number(lat), lon: Number(lon) };
  return isNaN(point.lat) || isNaN(point.lon) ? null : point;
}

/**
 * Removes the parameters from a tab's address. Called when the user searches for something else, since the parameters
 * no longer apply then.
 */
export function emptyAddress(router: Router): void {
  const [path, query] = router.url.split('?');
  if (query) void router.navigateByUrl(path, { replaceUrl: true });
}

/**
 * Returns a function that removes the parameters `names` and the coordinates of a search from the page's URL.
 * Otherwise, they would apply again when the user returns to the page.
 */
export function injectTidyAddress<Name extends string>(...names: Name[]) {
  const [route, router] = [inject(ActivatedRoute), inject(Router)];
  return (params: PointParams & Partial<Record<Name, string>>): void => {
    const isPoint = !!pointOf(params);
    if (!isPoint && !names.some((name) => params[name])) return;
    const point = isPoint && { midpointsearch: null, lat: null, lon: null, skipReload: true };
    const tidy = () =>
      router.navigate([], {
        relativeTo: route,
        queryParams: { ...Object.fromEntries(names.map((name) => [name, null])), ...point },
        queryParamsHandling: 'merge',
        replaceUrl: true,
      });
    // Wait a moment: if the address changed while the page is opening, Ionic would forget the pages below it in the
    // navigation stack.
    queueMicrotask(() => void tidy());
  };
}
