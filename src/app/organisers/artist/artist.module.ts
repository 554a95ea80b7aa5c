/*
 * Routes the empty path to ArtistPage and provides the ArtistService that the page and its list of
 * events inject.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ArtistPage } from './artist.page';
import { ArtistService } from './artist.service';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', component: ArtistPage }])],
  providers: [ArtistService],
})
export class ArtistPageModule {}
