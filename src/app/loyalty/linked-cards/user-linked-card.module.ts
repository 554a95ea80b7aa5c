/*
 * Shows the page of linked cards at the path for which the router loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { UserLinkedCardPage } from './user-linked-card.page';

const routes: Routes = [{ path: '', component: UserLinkedCardPage }];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class UserLinkedCardPageModule {}
