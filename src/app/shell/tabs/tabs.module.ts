/*
 * Maps the paths below `tabs` to the pages shown inside `TabsPage`, and sends an empty path to
 * `discover`.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { DiscoverPageModule } from 'app/discover/home/discover.module';
import { PlacesPageModule } from 'app/places/list/places.module';
import { TabsPage } from './tabs.page';

/**
 * The app's route table mounts these routes under `tabs` as well, hence the doubled
 * `/tabs/tabs/discover`. The leading slash makes a redirect replace the whole path, not just the
 * rest of it. Both redirects are needed: the inner one handles `/tabs/tabs`, the outer one
 * `/tabs`.
 */
const routes: Routes = [
  {
    path: 'tabs',
    component: TabsPage,
    children: [
      // The app starts with the `discover` or the `places` tab. Both are in the first download, which is faster than
      // loading separate files.
      { path: 'discover', loadChildren: () => DiscoverPageModule },
      { path: 'places', loadChildren: () => PlacesPageModule },
      {
        path: 'slider',
        loadChildren: () => import('app/discover/slider/places-slider.module').then((m) => m.PlacesSliderPageModule),
      },
      { path: 'events', loadChildren: () => import('app/events/list/events.module').then((m) => m.EventsPageModule) },
      {
        path: 'account',
        loadChildren: () => import('app/account/profile/account.module').then((m) => m.AccountPageModule),
      },
      { path: '', pathMatch: 'full', redirectTo: '/tabs/tabs/discover' },
    ],
  },
  { path: '', pathMatch: 'full', redirectTo: '/tabs/tabs/discover' },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class TabsPageModule {}
