import type { Routes } from '@angular/router';

export const accountRoutes: Routes = [
  { path: 'help', loadChildren: () => import('./help/help.module').then((m) => m.HelpPageModule) },
];
