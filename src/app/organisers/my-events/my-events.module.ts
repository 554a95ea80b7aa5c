import { NgModule, inject } from '@angular/core';
import { type RedirectFunction, Router, RouterModule } from '@angular/router';
import { EventType } from 'app/api/enums/app-enums';

/** Until users have a page of their own for each event that they go to, the event's page takes its place. */
const toEvent: RedirectFunction = ({ params, queryParams }) => {
  const [, date, id] = /^(?:.*#)?(\d{4}-\d\d-\d\d-)?(.*)$/.exec(params['id'] as string)!;
  const type = date ? EventType.REPEAT : EventType.DEFAULT;
  return inject(Router).createUrlTree(['/event', id, type], { queryParams });
};

@NgModule({ imports: [RouterModule.forChild([{ path: ':id', redirectTo: toEvent }])] })
export class MyEventsModule {}
