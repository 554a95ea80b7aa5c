import type { Routes } from '@angular/router';

export const organisersRoutes: Routes = [
  { path: 'my-event', loadChildren: () => import('./my-events/my-events.module').then((m) => m.MyEventsModule) },
  {
    path: 'promoter',
    loadChildren: () => import('./promoter/promoter-profile.module').then((m) => m.PromoterProfilePageModule),
  },
  { path: 'artist', loadChildren: () => import('./artist/artist.module').then((m) => m.ArtistPageModule) },
];
