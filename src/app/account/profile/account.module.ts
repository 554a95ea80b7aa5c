/*
 * Defines the routes below the profile tab. The profile page itself belongs to this module, while
 * the other pages are loaded through dynamic imports when the user first opens them.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { AccountPage } from './account.page';

/**
 * The router takes the first route that matches, so the wildcard must stay last: a route placed
 * after it would never be reached. Its redirect starts with a slash and is therefore absolute,
 * which leads from an unknown path back to the profile page.
 */
const routes: Routes = [
  { path: '', pathMatch: 'full', component: AccountPage },
  {
    path: 'settings-list',
    loadChildren: () => import('../settings/settings-list.module').then((m) => m.SettingsListModule),
  },
  { path: 'language', loadChildren: () => import('../language/languages.module').then((m) => m.LanguagesModule) },
  { path: 'my-artists', loadChildren: () => import('../my-artists/my-artists.module').then((m) => m.MyArtistsModule) },
  {
    path: 'bookings',
    loadChildren: () => import('app/bookings/my-bookings/my-bookings.module').then((m) => m.MyBookingsModule),
  },
  {
    path: 'events',
    loadChildren: () => import('app/my-events/my-events.module').then((m) => m.MyEventsModule),
  },
  {
    path: 'offers',
    loadChildren: () => import('app/offers/my-offers/my-offers.module').then((m) => m.MyOffersModule),
  },
  {
    path: 'saved-items',
    loadChildren: () => import('app/lists/saved-items/saved-items.module').then((m) => m.SavedItemsPageModule),
  },
  {
    path: 'user-linked-card',
    loadChildren: () =>
      import('app/loyalty/linked-cards/user-linked-card.module').then((m) => m.UserLinkedCardPageModule),
  },
  {
    path: 'user-transactions',
    loadChildren: () =>
      import('app/loyalty/transactions/user-transactions.module').then((m) => m.UserTransactionsPageModule),
  },
  { path: '**', redirectTo: '/tabs/tabs/account' },
];

/**
 * `forChild` registers the routes without providing the router's services again; the app's root
 * does that once.
 */
@NgModule({ imports: [RouterModule.forChild(routes)] })
export class AccountPageModule {}
