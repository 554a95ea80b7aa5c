/*
 * Shows the slider page at the empty path of the route that loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PlacesSliderPage } from './places-slider.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: PlacesSliderPage }])] })
export class PlacesSliderPageModule {}
