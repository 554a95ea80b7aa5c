import { NgModule, inject } from '@angular/core';
import { Router, RouterModule, type Routes } from '@angular/router';
import { HelpMainPage } from './help-main.page';
import { HelpSectionPage } from './help-section.page';
import { HelpService } from './help.service';

const routes: Routes = [
  { path: '', pathMatch: 'full', component: HelpMainPage },
  {
    path: 'section',
    component: HelpSectionPage,
    // After a restart, no topic is selected: open the list of topics instead of an empty page.
    canActivate: [() => !!inject(HelpService).section() || inject(Router).parseUrl('/help')],
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)], providers: [HelpService] })
export class HelpPageModule {}
