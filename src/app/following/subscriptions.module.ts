/*
 * Registers the child routes that open the list of follows, optionally with a type in the path, or
 * the dashboard of a single follow.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SubscriptionDashboardPage } from './dashboard/subscription-dashboard.page';
import { SubscriptionsPage } from './list/subscriptions.page';

const routes = [
  { path: '', component: SubscriptionsPage },
  { path: 'type/:type', component: SubscriptionsPage },
  { path: ':id', component: SubscriptionDashboardPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class SubscriptionsPageModule {}
