import { NgModule, inject } from '@angular/core';
import { type ActivatedRouteSnapshot, Router, RouterModule } from '@angular/router';
import { StoreService } from 'app/core/store/store.service';
import { UserSavedPlacesPage } from './user-saved-places.page';

/**
 * Redirects to the page of the list in the query parameters, or of the list opened last. Each list has its own URL,
 * since the user may open one list from another.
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
      { path: ':id', component: UserSavedPlacesPage },
    ]),
  ],
})
export class UserSavedPlacesPageModule {}
