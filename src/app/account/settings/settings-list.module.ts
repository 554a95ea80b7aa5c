/*
 * Maps the empty child path to the settings page and provides its two services, which aren't
 * provided in root.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SettingsListPage } from './settings-list.page';
import { SettingsService } from './settings.service';
import { SwitchesService } from './switches.service';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', component: SettingsListPage }])],
  providers: [SettingsService, SwitchesService],
})
export class SettingsListModule {}
