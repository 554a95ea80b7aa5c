import { Component } from '@angular/core';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';

/** Why to link a payment card, and the way to do it. */
@TrackViewEnter('LinkCardPage')
@Component({
  selector: 'link-card',
  imports: [SharedModule],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/tabs/tabs/account" /></ion-buttons>
        <ion-title>Link A Card</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class LinkCardPage {}
