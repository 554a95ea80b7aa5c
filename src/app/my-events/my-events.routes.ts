/*
 * Loads the module of these pages when a "my-event" path is first opened.
 */
import type { Routes } from '@angular/router';

export const myEventsRoutes: Routes = [
  { path: 'my-event', loadChildren: () => import('./my-events.module').then((m) => m.MyEventsModule) },
];
