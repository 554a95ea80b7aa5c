/*
 * Registers the addresses of an event's page, which all lead to `EventPage`.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EventPage } from './event.page';

/**
 * The first match wins. So 'entity-event' must precede ':id', and 'u/:username/:type' must precede
 * ':id/:type/:action', which also has three segments.
 */
const routes: Routes = [
  { path: '', pathMatch: 'full', component: EventPage },
  { path: 'entity-event', component: EventPage },
  { path: ':id', component: EventPage },
  { path: 'u/:username/:type', component: EventPage },
  { path: ':id/:type', component: EventPage },
  { path: ':id/:type/:action', component: EventPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class EventPageModule {}
