import { NgModule, inject } from '@angular/core';
import { type ActivatedRouteSnapshot, Router, RouterModule } from '@angular/router';
import { StoreService } from 'app/core/store/store.service';
import { UserSavedPlacesPage } from './user-saved-places.page';

/**
 * Redirects the URL without a list's id to the URL of a list: the one in the query parameters, or else `currentList` in
 * the store.
 */
function pageOfList({ queryParams }: Pick<ActivatedRouteSnapshot, 'queryParams'>) {
  const id: string | undefined = queryParams['id'] || inject(StoreService).getObject('currentList')?.id;
  const page = id ? ['user-saved-places', id] : ['tabs', 'tabs', 'account'];
  return inject(Router).createUrlTree(page, { queryParams });
}

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', redirectTo: pageOfList },
      // Each list has its own URL, since the user may open one list from another.
      { path: ':id', component: UserSavedPlacesPage },
    ]),
  ],
})
export class UserSavedPlacesPageModule {}
