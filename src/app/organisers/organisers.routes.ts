import type { Routes } from '@angular/router';

export const organisersRoutes: Routes = [
  {
    path: 'promoter/:id',
    loadChildren: () => import('./promoter/promoter-profile.module').then((m) => m.PromoterProfilePageModule),
  },
  { path: 'artist/:id', loadChildren: () => import('./artist/artist.module').then((m) => m.ArtistPageModule) },
];
