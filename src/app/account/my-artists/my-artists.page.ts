/*
 * Shows a page with a translated title, once in the toolbar and once as the large title, and no
 * further content. The back button leads to the account tab if there is no earlier page to return
 * to.
 */
import { Component } from '@angular/core';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'my-artists',
  imports: [SharedModule, LargeTitle],
  template: `
    <ion-header translucent>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/tabs/tabs/account" /></ion-buttons>
        <ion-title>{{ 'PROFILE.MY-ARTISTS.pageTitle' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content fullscreen>
      <large-title>{{ 'PROFILE.MY-ARTISTS.pageTitle' | translate }}</large-title>
    </ion-content>
  `,
  styleUrl: '../../shared/page/large-title.scss',
})
export class MyArtistsPage {}
