import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PromoterProfilePage } from './promoter-profile.page';

@NgModule({ imports: [RouterModule.forChild([{ path: ':id', component: PromoterProfilePage }])] })
export class PromoterProfilePageModule {}
