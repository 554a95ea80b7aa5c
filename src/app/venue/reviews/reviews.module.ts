/*
 * Maps the type part of the path to the reviews page.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ReviewsPage } from './list/reviews.page';

@NgModule({ imports: [RouterModule.forChild([{ path: ':type', component: ReviewsPage }])] })
export class ReviewsPageModule {}
