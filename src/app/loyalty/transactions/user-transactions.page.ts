import { Component } from '@angular/core';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';

/** Where the user's points have come from, and where they went. */
@TrackViewEnter('UserTransactionsPage')
@Component({
  selector: 'user-transactions',
  imports: [SharedModule],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/tabs/tabs/account" /></ion-buttons>
        <ion-title>Transactions</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class UserTransactionsPage {}
