import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { TabsPage } from './tabs.page';

const routes: Routes = [
  {
    path: 'tabs',
    component: TabsPage,
    children: [
      {
        path: 'discover',
        loadChildren: () => import('app/discover/home/discover.module').then((m) => m.DiscoverPageModule),
      },
      { path: 'places', loadChildren: () => import('app/places/list/places.module').then((m) => m.PlacesPageModule) },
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
