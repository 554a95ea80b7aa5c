/*
 * Loads the module behind the `subscriptions` path lazily, through a dynamic import.
 */
import type { Routes } from '@angular/router';

export const offersRoutes: Routes = [
  {
    path: 'subscriptions',
    loadChildren: () => import('./subscriptions/subscriptions.module').then((m) => m.SubscriptionsPageModule),
  },
];
