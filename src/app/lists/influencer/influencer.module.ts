import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { InfluencerSavedPlacesPage } from '../public-list/influencer-saved-places.page';
import { InfluencerPage } from './influencer.page';

const routes: Routes = [
  { path: 'list/:id', component: InfluencerSavedPlacesPage },
  // Links carry the influencer's id there, not a name.
  { path: 'u/:username', component: InfluencerPage },
  { path: ':id', component: InfluencerPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class InfluencerPageModule {}
