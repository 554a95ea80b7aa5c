import type { Routes } from '@angular/router';

export const eventsRoutes: Routes = [
  { path: 'event', loadChildren: () => import('./event/event.module').then((m) => m.EventPageModule) },
  { path: 'updates', loadChildren: () => import('./updates/updates.module').then((m) => m.UpdatesPageModule) },
];
