/*
 * Maps the paths of the loyalty pages to modules that are loaded only when a path is opened.
 */
import type { Routes } from '@angular/router';

export const loyaltyRoutes: Routes = [
  { path: 'loyalty', loadChildren: () => import('./cards/loyalty.module').then((m) => m.LoyaltyPageModule) },
  {
    path: 'user-linked-cards',
    // `FidelService` navigates to this path after a card was linked, so change both together.
    loadChildren: () => import('./linked-cards/user-linked-card.module').then((m) => m.UserLinkedCardPageModule),
  },
  {
    path: 'user-transactions',
    loadChildren: () => import('./transactions/user-transactions.module').then((m) => m.UserTransactionsPageModule),
  },
  { path: 'link-card', loadChildren: () => import('./link-card/link-card.module').then((m) => m.LinkCardPageModule) },
];
