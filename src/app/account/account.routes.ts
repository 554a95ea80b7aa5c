/*
 * Maps two paths to page modules that are loaded through dynamic imports, so neither is imported
 * statically here.
 */
import type { Route, Routes } from '@angular/router';

export const accountRoutes: Routes = [
  { path: 'help', loadChildren: () => import('./help/help.module').then((m) => m.HelpPageModule) },
];

export const firstStepsRoute: Route = {
  path: 'create-user',
  loadChildren: () => import('./onboarding/create-user.module').then((m) => m.CreateUserPageModule),
};
