/*
 * Declares three routes whose page modules are loaded through dynamic imports, so that each page's
 * code stays separate until the router asks for it.
 */
import type { Route } from '@angular/router';

export const guideRoute: Route = {
  path: 'guide',
  loadChildren: () => import('./guide/what-is-zelk.module').then((m) => m.WhatIsZelkPageModule),
};

export const welcomeRoute: Route = {
  path: 'welcome',
  loadChildren: () => import('./welcome/welcome.module').then((m) => m.WelcomePageModule),
};

export const blockedRoute: Route = {
  path: 'user-blocked',
  loadChildren: () => import('./blocked/user-blocked.module').then((m) => m.UserBlockedPageModule),
};
