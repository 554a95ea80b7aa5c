import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PlainPage } from 'app/shared/plain.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '**', component: PlainPage, data: { title: 'Profile' } }])] })
export class AccountPageModule {}
