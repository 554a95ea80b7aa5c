import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { ReviewsPage } from './list/reviews.page';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: ({ params }) => `/place/${params['id']}` },
  { path: ':type', component: ReviewsPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ReviewsPageModule {}
