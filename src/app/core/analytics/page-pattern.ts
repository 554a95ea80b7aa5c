import type { RouterStateSnapshot } from '@angular/router';

/** Returns the route pattern of the open page, without ids: "/place/:id". */
export function pagePattern({ root }: RouterStateSnapshot): string {
  const paths: string[] = [];
  for (let route = root.firstChild; route; route = route.firstChild) {
    if (route.routeConfig?.path) paths.push(route.routeConfig.path);
  }
  return `/${paths.join('/')}`;
}
