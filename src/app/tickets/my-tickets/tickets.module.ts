/*
 * Maps the bare path to the list of tickets, and a path with an id to that ticket's page.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { IndividualTicketComponent } from './ticket/individual-ticket.page';
import { UserTicketsComponent } from './user-tickets.page';

const routes = [
  { path: '', component: UserTicketsComponent },
  { path: ':id', component: IndividualTicketComponent },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class TicketsModule {}
