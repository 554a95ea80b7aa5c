/*
 * Routes to the pages of influencers, loading the page of a single list only when it is opened.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { InfluencerPage } from './influencer.page';

/**
 * Without `pathMatch: 'full'`, the empty path would match every address and redirect it.
 */
const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: '/zodavur' },
  {
    path: 'list/:id',
    loadComponent: () => import('../public-list/influencer-saved-places.page').then((m) => m.InfluencerSavedPlacesPage),
  },
  // The path of shared links.
  { path: 'u/:id', component: InfluencerPage },
  { path: ':id', component: InfluencerPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class InfluencerPageModule {}
