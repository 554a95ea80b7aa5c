/*
 * Shows `PlacesPage` at the empty path below the route that loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PlacesPage } from './places.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: PlacesPage }])] })
export class PlacesPageModule {}
