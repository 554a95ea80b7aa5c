/*
 * Shows `UpdatesPage` at the empty path below the route that loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { UpdatesPage } from './updates.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: UpdatesPage }])] })
export class UpdatesPageModule {}
