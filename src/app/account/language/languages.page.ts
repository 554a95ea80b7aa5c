import { Component } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'languages',
  imports: [SharedModule],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/tabs/tabs/account" /></ion-buttons>
        <ion-title>Languages</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class LanguagesPage {}
