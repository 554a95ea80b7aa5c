/*
 * Maps the empty path to the list of cards and a single further segment, as `id`, to one card's
 * page.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { LoyaltyCardPage } from '../card-page/loyalty-card.page';
import { LoyaltyPage } from './loyalty.page';

const routes: Routes = [
  { path: '', component: LoyaltyPage },
  { path: ':id', component: LoyaltyCardPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class LoyaltyPageModule {}
