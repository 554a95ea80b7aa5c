import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EntityPage } from './entity.page';

const routes = [
  { path: ':id', component: EntityPage },
  { path: 'u/:id', component: EntityPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class EntityPageModule {}
