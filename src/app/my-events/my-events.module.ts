/*
 * Routes the pages of the user's events and tickets, and redirects one path to an event's public
 * page.
 */
import { NgModule, inject } from '@angular/core';
import { type RedirectFunction, Router, RouterModule, type Routes } from '@angular/router';
import { EventType } from 'app/api/enums/app-enums';
import { MyEventPage } from './event/my-event.page';
import { MyEventsPage } from './list/my-events.page';

/**
 * Keeps the query parameters, and uses the default type because the path holds only the event's
 * id.
 */
const toEvent: RedirectFunction = ({ params, queryParams }) =>
  inject(Router).createUrlTree(['/event', params['eventId'], EventType.DEFAULT], { queryParams });

/**
 * The first match wins, so "tickets" must stay before ":id", which would take it for an id.
 */
const routes: Routes = [
  { path: '', component: MyEventsPage },
  { path: 'tickets', component: MyEventsPage },
  { path: ':id', component: MyEventPage },
  { path: 'event/:eventId', redirectTo: toEvent },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class MyEventsModule {}
