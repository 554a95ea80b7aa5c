/*
 * Opens the artists page at the path under which this module is loaded.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { MyArtistsPage } from './my-artists.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: MyArtistsPage }])] })
export class MyArtistsModule {}
