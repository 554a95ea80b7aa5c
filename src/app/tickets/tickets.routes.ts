import type { Routes } from '@angular/router';

export const ticketsRoutes: Routes = [
  { path: 'tickets', loadChildren: () => import('./my-tickets/tickets.module').then((m) => m.TicketsModule) },
  {
    path: 'qr-scan',
    loadChildren: () => import('app/notifications/scan/qr-scan.module').then((m) => m.QRScanPageModule),
  },
];
