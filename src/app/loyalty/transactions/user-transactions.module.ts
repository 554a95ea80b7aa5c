/*
 * Shows the same page at three paths, whose parameters `entityId` and `publisherId` are named like
 * the page's inputs that choose the transactions.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { UserTransactionsPage } from './user-transactions.page';

const routes: Routes = [
  { path: '', component: UserTransactionsPage },
  { path: 'venue/:entityId', component: UserTransactionsPage },
  { path: 'publisher/:publisherId', component: UserTransactionsPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class UserTransactionsPageModule {}
