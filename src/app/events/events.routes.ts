/*
 * Loads the event and updates pages lazily, each module when its path is first visited.
 */
import type { Routes } from '@angular/router';

export const eventsRoutes: Routes = [
  { path: 'event', loadChildren: () => import('./event/event.module').then((m) => m.EventPageModule) },
  { path: 'updates/:id', loadChildren: () => import('./updates/updates.module').then((m) => m.UpdatesPageModule) },
];
