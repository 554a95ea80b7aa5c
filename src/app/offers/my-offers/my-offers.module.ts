/*
 * Maps both the bare path and `reload/:reload` to the same page, as lazily loadable child routes.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { MyOffersPage } from './my-offers.page';

const routes = [
  { path: '', component: MyOffersPage },
  { path: 'reload/:reload', component: MyOffersPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class MyOffersModule {}
