/*
 * Maps the child paths 'chat' and 'qr-scan' to page modules that load on first visit.
 */
import type { Routes } from '@angular/router';

export const notificationsRoutes: Routes = [
  { path: 'chat', loadChildren: () => import('./chat/chat.module').then((m) => m.ChatPageModule) },
  { path: 'qr-scan', loadChildren: () => import('./scan/qr-scan.module').then((m) => m.QRScanPageModule) },
];
