import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PromoterProfilePage } from './promoter-profile.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: PromoterProfilePage }])] })
export class PromoterProfilePageModule {}
