/*
 * Sets up the child routes of two onboarding pages; the empty path redirects to the notifications,
 * and `pathMatch: 'full'` keeps that redirect from catching the other paths.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { CreateUserNotificationsPage } from './notifications/notifications.page';
import { CreateUserTermsPage } from './terms.page';

const steps: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'notifications' },
  { path: 'notifications', component: CreateUserNotificationsPage },
  { path: 'ts-and-cs', component: CreateUserTermsPage },
];

@NgModule({ imports: [RouterModule.forChild(steps)] })
export class CreateUserPageModule {}
