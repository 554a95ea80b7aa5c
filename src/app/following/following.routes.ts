/*
 * Defines the `subscriptions` route, whose module is imported on demand.
 */
import type { Routes } from '@angular/router';

export const followingRoutes: Routes = [
  {
    path: 'subscriptions',
    loadChildren: () => import('./subscriptions.module').then((m) => m.SubscriptionsPageModule),
  },
];
