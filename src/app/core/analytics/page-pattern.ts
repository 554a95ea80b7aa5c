import type { RouterStateSnapshot } from '@angular/router';

/** Which page is open, but not whose or where: "/place/:id". */
export function pagePattern({ root }: RouterStateSnapshot): string {
  const paths: string[] = [];
  for (let route = root.firstChild; route; route = route.firstChild) {
    if (route.routeConfig?.path) paths.push(route.routeConfig.path);
  }
  return `/${paths.join('/')}`;
}
