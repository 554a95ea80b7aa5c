import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TicketPage } from './ticket/ticket.page';
import { UserTicketsPage } from './user-tickets.page';

const routes = [
  { path: '', component: UserTicketsPage },
  { path: ':id', component: TicketPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class TicketsModule {}
