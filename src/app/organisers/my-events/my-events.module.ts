import { NgModule, inject } from '@angular/core';
import { type RedirectFunction, Router, RouterModule, type Routes } from '@angular/router';
import { EventType } from 'app/api/enums/app-enums';

/** Until users have a page of their own for each event that they go to, the event's page takes its place. */
const toEvent: RedirectFunction = ({ params, queryParams }) => {
  const [, date, id] = /^(?:.*#)?(\d{4}-\d\d-\d\d-)?(.*)$/.exec(params['id'] as string)!;
  const type = date ? EventType.REPEAT : EventType.DEFAULT;
  return inject(Router).createUrlTree(['/event', id, type], { queryParams });
};

const routes: Routes = [
  // Their tickets are a part of the list of those events.
  { path: 'tickets', redirectTo: '/tickets' },
  { path: ':id', redirectTo: toEvent },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class MyEventsModule {}
