import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { UserSavedPlacesPage } from './user-saved-places.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: UserSavedPlacesPage },
      { path: ':id', component: UserSavedPlacesPage },
    ]),
  ],
})
export class UserSavedPlacesPageModule {}
