/*
 * Maps the empty child path to the page, since the parent route has already matched
 * `user-blocked`.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { UserBlockedPage } from './user-blocked.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: UserBlockedPage }])] })
export class UserBlockedPageModule {}
