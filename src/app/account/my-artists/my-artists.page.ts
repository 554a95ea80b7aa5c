import { Component } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'my-artists',
  imports: [SharedModule],
  template: `
    <ion-header translucent>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/tabs/tabs/account" /></ion-buttons>
        <ion-title>{{ 'PROFILE.MY-ARTISTS.pageTitle' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content fullscreen>
      <ion-header collapse="condense">
        <ion-toolbar>
          <ion-title size="large">{{ 'PROFILE.MY-ARTISTS.pageTitle' | translate }}</ion-title>
        </ion-toolbar>
      </ion-header>
    </ion-content>
  `,
  styleUrl: '../../shared/page/large-title.scss',
})
export class MyArtistsPage {}
