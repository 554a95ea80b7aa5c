import { NgModule, inject } from '@angular/core';
import { type ActivatedRouteSnapshot, Router, RouterModule } from '@angular/router';
import { StoreService } from 'app/core/store/store.service';
import { UserSavedPlacesPage } from './user-saved-places.page';

/** Each list has a page of its own, also when it is asked for by the query: one list may lead to another. */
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
