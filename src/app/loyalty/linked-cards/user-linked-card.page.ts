import { Component } from '@angular/core';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';

/** The payment cards that bring points. */
@TrackViewEnter('UserLinkedCardPage')
@Component({
  selector: 'user-linked-card',
  imports: [SharedModule],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/tabs/tabs/account" /></ion-buttons>
        <ion-title>Your Linked Cards</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class UserLinkedCardPage {}
