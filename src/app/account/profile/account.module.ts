import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { AccountPage } from './account.page';

const routes: Routes = [
  {
    path: 'bookings',
    loadChildren: () => import('app/bookings/my-bookings/my-bookings.module').then((m) => m.MyBookingsModule),
  },
  {
    path: 'offers',
    loadChildren: () => import('app/offers/my-offers/my-offers.module').then((m) => m.MyOffersModule),
  },
  { path: '**', component: AccountPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class AccountPageModule {}
