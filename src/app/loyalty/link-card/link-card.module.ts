/*
 * Shows `LinkCardPage` directly at the path under which a parent route loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { LinkCardPage } from './link-card.page';

const routes: Routes = [{ path: '', component: LinkCardPage }];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class LinkCardPageModule {}
