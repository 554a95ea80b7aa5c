/*
 * Shows the same page with or without a status in the path; the page then picks its default.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { MyBookingsPage } from './my-bookings.page';

const routes = [
  { path: '', component: MyBookingsPage },
  { path: ':status', component: MyBookingsPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class MyBookingsModule {}
