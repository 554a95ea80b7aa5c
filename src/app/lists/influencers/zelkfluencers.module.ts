/*
 * Lets a lazy route load the page, which sits at the parent route's own path.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ZelkfluencersListsPage } from './zelkfluencers-lists.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: ZelkfluencersListsPage }])] })
export class ZelkfluencersPageModule {}
