/*
 * Maps paths to the place and reviews modules, each loaded lazily through a dynamic import.
 */
import type { Routes } from '@angular/router';

export const venueRoutes: Routes = [
  { path: 'place', loadChildren: () => import('./entity/entity.module').then((m) => m.EntityPageModule) },
  { path: 'reviews/:id', loadChildren: () => import('./reviews/reviews.module').then((m) => m.ReviewsPageModule) },
];
