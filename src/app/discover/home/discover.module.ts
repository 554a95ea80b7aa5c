/*
 * Makes DiscoverPage the page at the empty path of the route loading this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { DiscoverPage } from './discover.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: DiscoverPage }])] })
export class DiscoverPageModule {}
