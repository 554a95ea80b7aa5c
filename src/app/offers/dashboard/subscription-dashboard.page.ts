import { Component, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** All about one venue or promoter that the user follows. */
@Component({
  selector: 'subscription-dashboard-page',
  imports: [SharedModule],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/subscriptions" /></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class SubscriptionDashboardPage {
  /** Of the follow. */
  readonly id = input.required<string>();
}
