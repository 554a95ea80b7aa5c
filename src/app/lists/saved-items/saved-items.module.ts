/*
 * Opens the page of saved lists at the empty path of this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SavedItemsPage } from './saved-items.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: SavedItemsPage }])] })
export class SavedItemsPageModule {}
