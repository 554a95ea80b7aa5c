import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SettingsListPage } from './settings-list.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: SettingsListPage }])] })
export class SettingsListModule {}
