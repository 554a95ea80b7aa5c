/*
 * Loads the code behind the `tickets` path lazily, through a dynamic import.
 */
import type { Routes } from '@angular/router';

export const ticketsRoutes: Routes = [
  { path: 'tickets', loadChildren: () => import('./my-tickets/tickets.module').then((m) => m.TicketsModule) },
];
