import type { Route, Routes } from '@angular/router';

export const guideRoute: Route = {
  path: 'guide',
  loadChildren: () => import('./guide/what-is-zelk.module').then((m) => m.WhatIsZelkPageModule),
};

export const welcomeRoute: Route = {
  path: 'welcome',
  loadChildren: () => import('./welcome/welcome.module').then((m) => m.WelcomePageModule),
};

export const onboardingRoutes: Routes = [
  {
    path: 'create-user',
    loadChildren: () => import('app/account/onboarding/create-user.module').then((m) => m.CreateUserPageModule),
  },
  {
    path: 'user-blocked',
    loadChildren: () => import('./blocked/user-blocked.module').then((m) => m.UserBlockedPageModule),
  },
];
