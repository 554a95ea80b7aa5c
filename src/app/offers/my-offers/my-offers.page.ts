import { Component } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** All that the user has claimed and not used up. */
@Component({
  selector: 'my-offers',
  imports: [SharedModule],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>{{ 'PROFILE.MY-OFFERS.pageTitle' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class MyOffersPage {}
