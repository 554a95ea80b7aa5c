import { Component } from '@angular/core';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';

/** The user's loyalty cards. */
@TrackViewEnter('LoyaltyPage')
@Component({
  selector: 'loyalty',
  imports: [SharedModule],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/tabs/tabs/account" /></ion-buttons>
        <ion-title>Loyalty Points</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class LoyaltyPage {}
