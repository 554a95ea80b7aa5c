import { NgModule, inject } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { StoreService } from 'app/core/store/store.service';
import { CreateUserBirthdayPage } from './birthday/birthday.page';
import { CreateUserAddCardPage } from './card.page';
import { CreateUserCategoriesPage } from './categories.page';
import { CreateUserConfirmationPage } from './details/details.page';
import { CreateUserGenderPage } from './gender.page';
import { CreateUserLocationPage } from './location.page';
import { CreateUserNotificationsPage } from './notifications/notifications.page';
import { CreateUserTermsPage } from './terms.page';

/**
 * Whether the user has finished the onboarding. Only then may the page `add-card` open, because it leads on to the
 * app's tabs.
 */
const isKnown = () => !inject(StoreService).getKey('first-steps');

/**
 * The pages of the onboarding. A new user sees `notifications`, then `ts-and-cs`. The other pages open only through a
 * direct link to them.
 */
const steps: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'notifications' },
  { path: 'location', component: CreateUserLocationPage },
  { path: 'notifications', component: CreateUserNotificationsPage },
  { path: 'confirmation', component: CreateUserConfirmationPage },
  { path: 'ts-and-cs', component: CreateUserTermsPage },
  { path: 'categories', component: CreateUserCategoriesPage },
  { path: 'birthday', component: CreateUserBirthdayPage },
  { path: 'gender', component: CreateUserGenderPage },
  { path: 'add-card', component: CreateUserAddCardPage, canActivate: [isKnown] },
];

@NgModule({ imports: [RouterModule.forChild(steps)] })
export class CreateUserPageModule {}
