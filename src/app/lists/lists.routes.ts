/*
 * Maps the paths of the list screens to their modules. Each module is imported dynamically, so its
 * code is loaded only when its route is needed.
 */
import type { Routes } from '@angular/router';

export const listsRoutes: Routes = [
  {
    path: 'user-saved-places',
    loadChildren: () => import('./saved-places/user-saved-places.module').then((m) => m.UserSavedPlacesPageModule),
  },
  {
    path: 'zodavur',
    loadChildren: () => import('./influencers/zelkfluencers.module').then((m) => m.ZelkfluencersPageModule),
  },
  { path: 'zododu', loadChildren: () => import('./influencer/influencer.module').then((m) => m.InfluencerPageModule) },
];
