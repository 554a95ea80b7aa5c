import { inject } from '@angular/core';
import { ActivatedRoute, type ParamMap, Router } from '@angular/router';
import type { Location } from 'app/api/models/location';

/** An empty parameter counts as absent. */
export function readParams<Name extends string>(query: ParamMap, names: readonly Name[]) {
  return Object.fromEntries(names.map((name) => [name, query.get(name) || undefined])) as Partial<Record<Name, string>>;
}

interface PointParams {
  lat?: string;
  lon?: string;
}

/** The point between friends to search around. */
export function pointOf({ lat, lon }: PointParams): Location | null {
  const point = { lat: Number(lat), lon: Number(lon) };
  return isNaN(point.lat) || isNaN(point.lon) ? null : point;
}

/** Once the user searches for something else, the tab's address doesn't hold any more. */
export function emptyAddress(router: Router): void {
  const [path, query] = router.url.split('?');
  if (query) void router.navigateByUrl(path, { replaceUrl: true });
}

/**
 * Takes a point and the parameters with these names out of the page's address. What was meant for one visit doesn't
 * come again with the next return to the page.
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
    // The screen kit would forget what lies beneath a page whose address changes while it opens.
    queueMicrotask(() => void tidy());
  };
}
