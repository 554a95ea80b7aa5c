/*
 * Opens the same page for a venue's id, alone or after `u/`.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EntityPage } from './entity.page';

/**
 * `full` is needed: as a prefix, the empty path would match every address and redirect it.
 */
const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: '/tabs/tabs/places' },
  { path: ':id', component: EntityPage },
  { path: 'u/:id', component: EntityPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class EntityPageModule {}
