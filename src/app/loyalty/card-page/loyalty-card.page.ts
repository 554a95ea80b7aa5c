import { Component } from '@angular/core';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';

/** One loyalty card: what it is worth, and what to do with it. */
@TrackViewEnter('LoyaltyCardPage')
@Component({
  selector: 'loyalty-card-page',
  imports: [SharedModule],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/tabs/tabs/account" /></ion-buttons>
        <ion-title>Loading...</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class LoyaltyCardPage {}
